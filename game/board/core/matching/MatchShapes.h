#pragma once

#include <vector>

#include "game/board/core/matching/Match3BoardItemTemplate.h"

struct MatchShape {
  // The index in the manager's list: `primitiveTemplates` for the block of four and the lines of three,
  // `complexTemplates` for others.
  int place;
  Match3BoardItemTemplate shape;
};

// Returns all shapes that make a match, in the order in which they are searched. The first one that matches decides
// which power-up is made, so another order or `place` would change the rules of the game.
std::vector<MatchShape> MatchShapes();
