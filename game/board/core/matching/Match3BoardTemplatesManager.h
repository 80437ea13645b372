#pragma once

#include <optional>
#include <span>
#include <vector>

#include "game/board/core/level/BoardManager.h"
#include "game/board/core/matching/Match3BoardItemTemplate.h"

// Finds matches by laying shapes over a square, in falling priority and with each of their cells in turn.
class Match3BoardTemplatesManager final : public BoardManager<Match3BoardTemplatesManager> {
 public:
  void InitTemplates();

  // The pre-check turns most squares away after a look at their neighbours.
  std::optional<MyFittedSwapTemplate> FitTemplates(SquarePos position,
                                                   std::span<const Match3BoardItemTemplate> searchTemplates,
                                                   bool enablePreCheck) const;
  // The fit for play: none while any of its pieces still moves, for the one that lands last will ask again.
  std::optional<MyFittedSwapTemplate> FindFittedTemplate(SquarePos position) const;
  // Whether the square is part of a line of three or a block of four; for who fills a board.
  bool CheckInitialBoardMatches(SquarePos position) const;

  // Finds a match there and applies it. False when nothing happened.
  bool CheckLocalMatch(SquarePos position);
  // Finds and applies matches on every square of the active area that is neither locked nor empty.
  void CheckAll();
  // Clears the matched pieces, or merges them into the template's power-up on that square.
  bool ApplyMatch(SquarePos position, const MyFittedSwapTemplate& fittedTemplate);

  // The block of four and the two lines of three; all others; both in the order of the search.
  std::vector<Match3BoardItemTemplate> primitiveTemplates;
  std::vector<Match3BoardItemTemplate> complexTemplates;
  std::vector<Match3BoardItemTemplate> allTemplates;
};
