#pragma once

#include <vector>

#include "game/board/core/matching/Match3BoardItemTemplate.h"

struct MatchShape {
  // The template's index among the primitive templates, or among the complex ones.
  int place;
  Match3BoardItemTemplate shape;
};

// All shapes that clear pieces, in the order in which they are searched. The first that fits decides, so both this
// order and the places are rules of the game.
std::vector<MatchShape> MatchShapes();
