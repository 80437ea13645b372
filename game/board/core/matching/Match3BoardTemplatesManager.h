#pragma once

#include <optional>
#include <span>
#include <vector>

#include "game/board/core/level/BoardManager.h"
#include "game/board/core/matching/Match3BoardItemTemplate.h"

// Finds matches on the board and applies them. It lays one shape after another over a square, with each cell of the
// shape in turn. The first shape that matches counts.
class Match3BoardTemplatesManager final : public BoardManager<Match3BoardTemplatesManager> {
 public:
  void InitTemplates();

  // Returns the first of `searchTemplates` that matches on the square. `enablePreCheck` makes this faster: most squares
  // are ruled out by a look at their neighbours. It works only for shapes of three pieces or more.
  std::optional<MyFittedSwapTemplate> FitTemplates(SquarePos position,
                                                   std::span<const Match3BoardItemTemplate> searchTemplates,
                                                   bool enablePreCheck) const;
  // Returns the match that can be applied on the square now. Empty while one of the pieces still moves: the piece that
  // lands last checks for the match again.
  std::optional<MyFittedSwapTemplate> FindFittedTemplate(SquarePos position) const;
  // True if the square is part of a line of three or a block of four. Tells whether a piece that was just placed
  // completes a match.
  bool CheckInitialBoardMatches(SquarePos position) const;

  // Applies the match on the square. Returns false if there was none to apply.
  bool CheckLocalMatch(SquarePos position);
  // Applies all matches in the active area. Locked squares are left out.
  void CheckAll();
  // Removes the matched pieces. If the match makes a power-up, they merge into it on the square `position`.
  bool ApplyMatch(SquarePos position, const MyFittedSwapTemplate& fittedTemplate);

  // The first list holds the block of four and the two lines of three, the second all other shapes. The third holds all
  // of them, in the order in which they are searched.
  std::vector<Match3BoardItemTemplate> primitiveTemplates;
  std::vector<Match3BoardItemTemplate> complexTemplates;
  std::vector<Match3BoardItemTemplate> allTemplates;
};
