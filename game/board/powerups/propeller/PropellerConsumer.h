#pragma once

#include <memory>
#include <unordered_map>
#include <unordered_set>
#include <vector>

#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"
#include "game/board/powerups/I_PowerBoostConsumersType.h"

enum class ObstacleItemType;

// Runs propellers and boomerangs. They clear a few squares where they take off, then fly to the square that helps the
// goals most. Each flight reserves its target, so that a square gets no more flights than it can take hits.
class PropellerConsumer final : public I_PowerBoostConsumersType {
 public:
  // A square's score as a target is multiplied by the first if a goal still needs what lies there, and by the second if
  // a candy collector does.
  static constexpr int targetMultiplier = 300;
  static constexpr int candyCollectorTargetMultiplier = 10000;

  void ConsumePropeller(SquarePos position);
  // A propeller that was swapped with a rocket or a bomb carries it from `comboPosition` to the target, where it fires.
  void ConsumePropellerRocket(SquarePos PropellerPosition, SquarePos RocketPosition, DropItemType RocketType,
                              SquarePos comboPosition);
  void ConsumePropellerBomb(SquarePos PropellerPosition, SquarePos bombPosition, SquarePos comboPosition);
  // Sends three propellers from `comboPosition`, or five with the double-propeller booster.
  void ConsumePropellerPropeller(SquarePos primaryPosition, SquarePos secondaryPosition, SquarePos comboPosition);
  // Sends a boomerang from the square, and returns the boomerang's target.
  SquarePos ConsumeSingleBoomerang(DropItemType type, SquarePos position, bool startFast);
  void Clear() override;

  // These two return the playable squares that a take-off clears. For one propeller these are its square and the four
  // neighbours, for a pair the eight squares around it.
  static std::vector<SquarePos> GetPropellerTriggerPositions(SquarePos position);
  static std::vector<SquarePos> GetPropellerPropellerTriggerPositions(SquarePos position);

  // Returns the free square with the best score, or `start` if there is none. If several are equally good, one is drawn
  // at random.
  SquarePos GetTargetForPropeller(SquarePos start) const;
  // `hasBackCarpet` is true if the flight carries carpet to its target.
  static int GetTargetScoreForSquare(const MyBoardItemSquareModel& square, bool hasBackCarpet);
  static int GetPropellerTargetScore(ObstacleItemType type);
  static int GetPropellerTargetScore(DropItemType type);
  // How many hits the square's block, top obstacle and floor ice can take together.
  static int GetHitableCount(const MyBoardItemSquareModel& square);
  // Counts the cups, penguins and teddies on the square and above it, also through portals.
  static int SearchCookie(SquarePos position);

  // The targets of all flights, and the number of flights to each. A propeller that carries a bomb or rocket isn't
  // counted in the second: it locks its target instead.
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
