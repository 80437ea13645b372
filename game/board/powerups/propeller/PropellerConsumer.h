#pragma once

#include <memory>
#include <unordered_map>
#include <unordered_set>
#include <vector>

#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"
#include "game/board/powerups/I_PowerBoostConsumersType.h"

enum class ObstacleItemType;

// Propellers and boomerangs: a small blast where they take off, then a flight to the square that helps the goals most.
// Flights reserve their targets, so that no more are sent to a square than it can take.
class PropellerConsumer final : public I_PowerBoostConsumersType {
 public:
  // The factors for what a goal still needs, and for what a collector does.
  static constexpr int targetMultiplier = 300;
  static constexpr int candyCollectorTargetMultiplier = 10000;

  void ConsumePropeller(SquarePos position);
  // With a rocket or a bomb, the propeller carries this partner from `comboPosition` to the target and fires it there.
  void ConsumePropellerRocket(SquarePos PropellerPosition, SquarePos RocketPosition, DropItemType RocketType,
                              SquarePos comboPosition);
  void ConsumePropellerBomb(SquarePos PropellerPosition, SquarePos bombPosition, SquarePos comboPosition);
  // Three flights; five with the double-propeller booster.
  void ConsumePropellerPropeller(SquarePos primaryPosition, SquarePos secondaryPosition, SquarePos comboPosition);
  // Sends a boomerang off, and gives its target.
  SquarePos ConsumeSingleBoomerang(DropItemType type, SquarePos position, bool startFast);
  void Clear() override;

  // The real squares of a take-off: the square and its four neighbours; for two propellers the eight around it.
  static std::vector<SquarePos> GetPropellerTriggerPositions(SquarePos position);
  static std::vector<SquarePos> GetPropellerPropellerTriggerPositions(SquarePos position);

  // One of the free squares with the best score, else the start itself.
  SquarePos GetTargetForPropeller(SquarePos start) const;
  // `hasBackCarpet`: the flight carries carpet.
  static int GetTargetScoreForSquare(const MyBoardItemSquareModel& square, bool hasBackCarpet);
  static int GetPropellerTargetScore(ObstacleItemType type);
  static int GetPropellerTargetScore(DropItemType type);
  // The hits that the square's block, top obstacle and floor ice can take together.
  static int GetHitableCount(const MyBoardItemSquareModel& square);
  // The cups, penguins and teddies on the square and above it, also through portals.
  static int SearchCookie(SquarePos position);

  // Where flights are bound, and how many; one that carries a partner locks its target in place of counting.
  std::unordered_set<SquarePos> selectedPropellerTargets;
  std::unordered_map<SquarePos, int> selectedPropellerTargetHits;

 private:
  struct Flight;
  struct Slowdown;

  std::shared_ptr<Flight> Reserve(SquarePos start, const Slowdown& slowdown);
  void Land(Flight& flight);
  void SinglePropeller(SquarePos position, const std::vector<SquarePos>& positionsToRemove);
  void CarryPartner(SquarePos comboPosition, DropItemType partner);
  void FlyFromPair(SquarePos comboPosition, bool hasBackCarpet);
  bool IsCandidate(const MyBoardItemSquareModel& square, SquarePos start) const;
};
