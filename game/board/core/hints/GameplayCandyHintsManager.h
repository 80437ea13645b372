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

// A swap that is shown as a hint. The piece on the primary position moves to the target position, where it matches the
// pieces on the secondary positions.
struct HintPositions {
  SquarePos targetPosition{};
  SquarePos primaryPosition{};
  std::vector<SquarePos> secondaryPositions{};
};

// A shape that a swap completes: the piece on `primaryPos` moves to `mainPos`.
struct FittedHintTemplate : MyFittedSwapTemplate {
  SquarePos mainPos{};
  SquarePos primaryPos{};
};

struct ComboHint {
  SquarePos primary{};
  SquarePos secondary{};
  int priority = 0;
};

// Shows a possible move when the player has waited for a while. If there is no move, shuffles the board. The shuffle
// and the automatic players also use the searches in this class. GoalScores.h tells how much is left to do for the
// goals.
class GameplayCandyHintsManager final : public BoardManager<GameplayCandyHintsManager>, public I_Hints {
 public:
  static constexpr SquarePos kNowhere{-1, -1};

  static void Describe(Description<GameplayCandyHintsManager>& type);

  void Initilized();
  void InitLevel(CandyLevelModelData& /*level*/) override { Initilized(); }
  void ActivateHints() override;
  void DeActivateHints() override;
  // Call this when the player has done something. Hides the hint and starts to wait for the next one, unless a tool is
  // armed.
  void Reset();
  // Hides the hint and stops waiting for the next one.
  void ClearData();
  void Clear() override { ClearData(); }

  bool IsAnyPosibilityMovesLeft();
  // Whether any swap makes a match. Ignores power-ups.
  bool IsAnySwapPosiblityLeft();
  // Returns one entry for each square on which a swap can complete a shape: the best shape there.
  std::vector<FittedHintTemplate> CheckAllSwapHints();
  // Returns one of the best swaps, chosen at random.
  std::optional<HintPositions> CheckSwapHint();
  std::vector<SquarePos> CheckAllPowerUpHints() const;
  // Returns the square of a power-up that could be fired, chosen at random, or kNowhere.
  SquarePos SearchPowerUpAvailableHint() const;
  // A pair of two power-ups is listed twice, once from each side.
  std::vector<ComboHint> SearchAllComboHints() const;
  std::optional<ComboHint> CheckComboHint() const;
  // Returns a shape that a swap can complete on this square. Call LocallyCachedHintSquares before, because this
  // function uses its results.
  std::optional<FittedHintTemplate> SetHintTemplate(SquarePos squarePos,
                                                    std::span<const Match3BoardItemTemplate> m_searchTmplateList) const;
  void LocallyCachedHintSquares();

  // Shows a pair of power-ups. If there is none, shows a single power-up, or else the best swap. Returns false if there
  // is no move at all.
  bool IsShowHint();
  // If one move is left, points at the tools with which the player can finish the level. Returns whether there are any.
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
  // Whether the piece on a square can be part of a shape, by the square's hash.
  std::vector<bool> m_squareValidityLocalCache;
};
