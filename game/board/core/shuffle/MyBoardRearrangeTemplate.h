#pragma once

#include <vector>

#include "game/board/core/matching/Match3BoardItemTemplate.h"

// Where a third piece of a pair's colour goes, and the gap into which one swap then completes the line.
struct MyRearrangeTemplateTuple {
  SquarePos squareItemControlPosition;
  SquarePos blockerSquarePosition;
};

// Two equal pieces, and the ways to make a move of them.
struct MyBoardRearrangeTemplate : Match3BoardItemTemplate {
  explicit MyBoardRearrangeTemplate(const Match3BoardItemTemplate& pair) : Match3BoardItemTemplate(pair) {}
  MyBoardRearrangeTemplate& AddControlPosition(MyRearrangeTemplateTuple tuple) {
    rearrangeControlTuples.push_back(tuple);
    return *this;
  }

  std::vector<MyRearrangeTemplateTuple> rearrangeControlTuples;
};
