#pragma once

#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "engine/time/Routine.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/core/matching/Match3BoardItemTemplate.h"

class BoardCandyObstacleItemController;
class DropCandyItemContainerHandler;
class DropCandyItemController;
class DropCandyItemModel;
class Template;

// The piece on the primary square moves to the target, where it matches those on the secondary ones.
struct HintPositions {
  SquarePos targetPosition{};
  SquarePos primaryPosition{};
  std::vector<SquarePos> secondaryPositions{};
};

// A shape that is complete once the piece of `primaryPos` has moved to `mainPos`.
struct FittedHintTemplate : MyFittedSwapTemplate {
  SquarePos mainPos{};
  SquarePos primaryPos{};
};

struct ComboHint {
  SquarePos primary{};
  SquarePos secondary{};
  int priority = 0;
};

// Shows a move to a player who waits, and asks for a shuffle when there is none. Its searches also serve the shuffle
// and the automatic players; GoalScores.h measures what is left of the goals.
class GameplayCandyHintsManager final : public BoardManager<GameplayCandyHintsManager>, public I_Hints {
 public:
  static constexpr SquarePos kNowhere{-1, -1};

  static void Describe(Description<GameplayCandyHintsManager>& type);

  void Initilized();
  void InitLevel(CandyLevelModelData& /*level*/) override { Initilized(); }
  void ActivateHints() override;
  void DeActivateHints() override;
  // The player has acted: the hint goes, and the wait for the next one begins unless a tool is armed.
  void Reset();
  // Ends the wait and the hint.
  void ClearData();
  void Clear() override { ClearData(); }

  bool IsAnyPosibilityMovesLeft();
  // Only swaps that match.
  bool IsAnySwapPosiblityLeft();
  // For each square the best shape that a swap can complete on it.
  std::vector<FittedHintTemplate> CheckAllSwapHints();
  // Any one of the best.
  std::optional<HintPositions> CheckSwapHint();
  std::vector<SquarePos> CheckAllPowerUpHints() const;
  // Any one of them, or kNowhere.
  SquarePos SearchPowerUpAvailableHint() const;
  // Two power-ups are listed from both sides.
  std::vector<ComboHint> SearchAllComboHints() const;
  std::optional<ComboHint> CheckComboHint() const;
  // Sees the board as it was at the last LocallyCachedHintSquares, with which every search for swaps begins.
  std::optional<FittedHintTemplate> SetHintTemplate(SquarePos squarePos,
                                                    std::span<const Match3BoardItemTemplate> m_searchTmplateList) const;
  void LocallyCachedHintSquares();

  // Shows a pair of power-ups, else a single one, else the best swap. False when there is nothing to show.
  bool IsShowHint();
  // At the last move: points at the tools, if those that the player owns could finish the level.
  bool SearchHammerHint();
  static bool CheckIsColorType(Match3TargetItemEnum m_target);

  bool IsInitlized = false;

 private:
  Routine HintTimerIE();
  const DropCandyItemModel* PieceToComplete(SquarePos hole, std::span<const SquarePos> cells, SquarePos origin) const;
  DropCandyItemController* Remember(SquarePos square);
  void ShowLeading(SquarePos from, SquarePos to);
  void ShowFollowing(SquarePos square);
  void WantToAnimateSquareHint(SquarePos square);

  std::shared_ptr<const Template> squareHintAnimTemplate;
  bool hintsActivate = true;
  Running m_timer_IE;
  std::vector<Lease<DropCandyItemController>> m_animatedDropCandyItemControllers;
  std::vector<Lease<GameObject>> m_animatedCells;
  std::vector<Lease<BoardCandyObstacleItemController>> m_animatedCandyObstacleItemControllers;
  std::vector<Lease<DropCandyItemContainerHandler>> m_animatedDropCandyContainerControllers;
  // By the square's hash: whether its piece can be part of a shape.
  std::vector<bool> m_squareValidityLocalCache;
};
