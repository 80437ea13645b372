/*
 * Keeps the breakable ropes, answers whether they block a way, and tears them when a blast reaches
 * them. A rope is first entered in the wall table, then gets an object and an entry in the
 * controller map. The blast methods choose ropes by their two squares and end in
 * DecreaseBreakableRopeBetween, which finds the rope through the current checker. The checker has
 * to be injected before InitLevel, because the posts ask it which ropes they join.
 */
#include "game/board/blocks/ropes/BreakableRopeManager.h"

#include <cstdlib>

#include "engine/objects/Template.h"
#include "game/board/blocks/ropes/BreakableRopeItemController.h"
#include "game/board/blocks/ropes/RopeObjects.h"
#include "game/board/core/squares/MyBoardManager.h"

REGISTER(BreakableRopeManager);

namespace {

class BreakableRopeBlockerCheck final : public I_BreakableRopeBlockChecker {
 public:
  // Holds a reference, not a copy, so ropes added or removed later count at once. The table must
  // outlive the checker.
  explicit BreakableRopeBlockerCheck(const WallTable& ropes) : breakableRopeModels(ropes) {}

  bool CheckIsBreakableRopeBlockingBetweenItem(SquarePos a, SquarePos b) const override {
    return breakableRopeModels.Blocks(a, b);
  }
  BreakableRopeManager::RopePtr GetBreakableRopeBetweenItemModel(SquarePos a, SquarePos b) const override {
    return std::static_pointer_cast<BreakableRopeItemModel>(breakableRopeModels.Between(a, b));
  }

 private:
  const WallTable& breakableRopeModels;
};

// Whether a blast that has grown to `ring` covers the square that is `offset` away from its centre. Ring 0 covers the
// centre and its four neighbours.
bool Covers(int ring, SquarePos offset) {
  const int cols = std::abs(offset.SquareCol);
  const int rows = std::abs(offset.SquareRow);
  // The first limit is a square and the second cuts its corners. For ring 2, the offset (2, 1) is
  // covered, as 2 <= 2 and 3 <= 3, but (2, 2) is not, since 4 > 3. Without the max with 1, ring 0
  // would lose the four neighbours.
  return std::max(cols, rows) <= std::max(ring, 1) && cols + rows <= ring + 1;
}

bool Covers(int ring, SquarePos a, SquarePos b) { return Covers(ring, a) && Covers(ring, b); }

}  // namespace

void BreakableRopeManager::Describe(Description<BreakableRopeManager>& type) {
  using Self = BreakableRopeManager;
  type.Field("breakableRopeTransformRoot", &Self::breakableRopeTransformRoot)
      .Field("breakableRopeTemplate", &Self::breakableRopeTemplate)
      .Field("breakableRopeConnectorsController", &Self::breakableRopeConnectorsController);
}

BreakableRopeManager::RopePtr BreakableRopeManager::CreateBreakableRopeModel(SquarePos position,
                                                                             ObstacleItemType type) {
  const RopePtr rope = BreakableRopeItemModelFactory::Create(type, position);
  // Null also comes back for a type that is not a breakable rope: the factory then makes nothing,
  // and Add refuses null.
  return breakableRopeModels.Add(rope) ? rope : nullptr;
}

void BreakableRopeManager::InjectBreakableRopeChecker() {
  breakableRopeBlockChecker = std::make_unique<BreakableRopeBlockerCheck>(breakableRopeModels);
}

void BreakableRopeManager::InitLevel(CandyLevelModelData& level) {
  // This does not enter the ropes in the table, so one that did not come from
  // CreateBreakableRopeModel would be seen but would not block.
  for (const RopePtr& rope : level.breakableRopes) CreateBreakableRopeObjectFromModel(rope);
}

void BreakableRopeManager::CreateBreakableRopeObjectFromModel(const RopePtr& model) {
  RopeObjects::Show<BreakableRopeItemController>(model, breakableRopeTemplate, breakableRopeTransformRoot,
                                                 breakableRopeControllers, *breakableRopeConnectorsController);
}

void BreakableRopeManager::CreateBreakableRope(SquarePos position, ObstacleItemType type) {
  if (const RopePtr rope = CreateBreakableRopeModel(position, type)) CreateBreakableRopeObjectFromModel(rope);
}

void BreakableRopeManager::Clear() {
  breakableRopeBlockChecker = std::make_unique<CheckNullBreakableRopeBlock>();
  RopeObjects::Clear<BreakableRopeItemController>(*breakableRopeTransformRoot, breakableRopeModels,
                                                  breakableRopeControllers, *breakableRopeConnectorsController);
}

void BreakableRopeManager::DecreaseBreakableRopeBetween(SquarePos primary, SquarePos secondary) {
  const RopePtr rope = GetBreakableRopeBetween(primary, secondary);
  if (!rope) return;
  // The rope leaves the table first, so that it stops blocking now and the posts, which redraw
  // during the clip, no longer count it.
  breakableRopeModels.Remove(*rope);
  const Ref<BreakableRopeItemController> controller = breakableRopeControllers[rope];
  breakableRopeControllers.erase(rope);
  if (controller) {
    controller->AnimateDestroy(
        {this, [this, rope] { RopeObjects::RefreshPosts(*breakableRopeConnectorsController, *rope); }},
        {controller, [controller] { GarbageBoy::DespawnThis(&controller->Object()); }});
  }
  if (breakableRopeControllers.empty()) breakableRopeBlockChecker = std::make_unique<CheckNullBreakableRopeBlock>();
}

void BreakableRopeManager::TriggerBaseBreakableRopePositions(SquarePos centre) {
  for (const SquarePos side : SquarePos::FourNeighbours) DecreaseBreakableRopeBetween(centre, centre + side);
}

void BreakableRopeManager::TriggerRing(SquarePos centre, int ring) {
  BreakWhere([&](SquarePos a, SquarePos b) {
    // Both squares must be covered, but not both by the ring before. For ring 1, a rope between
    // offsets (1, 0) and (1, 1) breaks, as ring 0 does not cover (1, 1); one between (0, 0) and
    // (1, 0) belongs to the base step.
    return Covers(ring, a - centre, b - centre) && !Covers(ring - 1, a - centre, b - centre);
  });
}

void BreakableRopeManager::TriggerAllBreakableRopes() {
  const MyBoardManager& board = *MyBoardManager::Instance;
  BreakWhere([&](SquarePos a, SquarePos b) { return board.ValidatePosition(a) && board.ValidatePosition(b); });
}

void BreakableRopeManager::BreakWhere(const std::function<bool(SquarePos, SquarePos)>& isReached) {
  // The ropes are collected first, because DecreaseBreakableRopeBetween erases from the map that
  // the loop runs over.
  std::vector<RopePtr> reached;
  for (const auto& [rope, controller] : breakableRopeControllers) {
    if (isReached(rope->primaryPosition, rope->secondaryPosition)) reached.push_back(rope);
  }
  for (const RopePtr& rope : reached) DecreaseBreakableRopeBetween(rope->primaryPosition, rope->secondaryPosition);
}
