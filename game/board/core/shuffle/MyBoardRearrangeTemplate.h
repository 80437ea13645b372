#pragma once

#include <vector>

#include "game/board/core/matching/Match3BoardItemTemplate.h"

// One way to make a move possible with a pair of equal pieces. A third one is put on `squareItemControlPosition`; a
// swap into `blockerSquarePosition` then completes the line. Both are relative to the pair's first piece.
struct MyRearrangeTemplateTuple {
  SquarePos squareItemControlPosition;
  SquarePos blockerSquarePosition;
};

// The positions of two equal pieces, and the ways to make a move possible with them.
struct MyBoardRearrangeTemplate : Match3BoardItemTemplate {
  explicit MyBoardRearrangeTemplate(const Match3BoardItemTemplate& pair) : Match3BoardItemTemplate(pair) {}
  MyBoardRearrangeTemplate& AddControlPosition(MyRearrangeTemplateTuple tuple) {
    rearrangeControlTuples.push_back(tuple);
    return *this;
  }

  std::vector<MyRearrangeTemplateTuple> rearrangeControlTuples;
};
