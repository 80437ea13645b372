/*
 * Collects the eggs of the active area, counts those that crack and lets the chicks fly when the
 * count reaches the total. Each egg then leaves its square at once, but its chick starts after a
 * random delay. Eggs of later areas wait in a second map and are copied to the active one when
 * their area begins. The animation keys overlap from the last crack to the last start, so the
 * board does not seem idle in between.
 */
#include "game/board/pieces/obstacles/eggs/ChickenEggFlyManager.h"

#include "engine/inject/Signals.h"
#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Random.h"
#include "game/board/core/animation/BoardAnimationTrackMaster.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/DropCandyItemContainerController.h"
#include "game/board/pieces/drops/DropCandyItemController.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemHandler.h"
#include "game/board/pieces/obstacles/eggs/ChickenEggFlyObstacleController.h"
#include "game/core/helpers/KovrinExtensionsMethods.h"

REGISTER(ChickenEggFlyManager);

namespace {

constexpr std::string_view FlyAnimName = "EggChick_Fly_";
constexpr std::string_view LockSquareLabel = "EggObstacle_ChickenEggFly";
constexpr int kFlights = 2;
constexpr int kFirstArea = 1;

BoardAnimationTrackMaster& Keys() { return *BoardAnimationTrackMaster::Instance; }

}  // namespace

void ChickenEggFlyManager::Describe(Description<ChickenEggFlyManager>& type) {
  type.Field("waitingTimeBeforeFlyLimit", &ChickenEggFlyManager::waitingTimeBeforeFlyLimit)
      .Inject(&ChickenEggFlyManager::_signalBus);
}

void ChickenEggFlyManager::AddGeneratedChickenFlyToList(SquarePos Pos, MyBoardItemSquareModel& Model) {
  // An egg of a later area does not change the total yet. The maps are keyed by position, so
  // adding the same square twice still counts as one egg.
  Eggs& eggs = Pos.multiBoardIndex() > kFirstArea ? AllBoardChickenEggFlys : _CurrentBoard_BoardChickenEggFlys;
  eggs[Pos] = &Model;
  _totalChickenEggFlyCount = int(_CurrentBoard_BoardChickenEggFlys.size());
}

void ChickenEggFlyManager::IncrementActivatedChickenFly(Animator& animator) {
  ChickenEggFlyAnimators.emplace_back(&animator);
  // The test is for equality, so the hatching starts once, at the exact hit that completes the
  // count. An egg that reported itself twice would start it too early.
  if (++_ActivatedChickenEggFlyCount != _totalChickenEggFlyCount) return;
  // The key is taken here, not when the delayed call runs, so the board is already busy during the
  // wait. It is given back after FlyAllChicken, when the hatching eggs have taken keys of their
  // own.
  Tween::After(this, 0, [this, key = Keys().AsignAnimation(Object(), LockSquareLabel)] {
    FlyAllChicken();
    Keys().UnAssignAnimation(key);
  });
}

void ChickenEggFlyManager::FlyAllChicken() {
  for (const auto& [position, square] : _CurrentBoard_BoardChickenEggFlys) Hatch(*square);
  // This must come after the loop, because Clear empties the map that the loop walks through. With
  // several areas the eggs of the later ones are still needed, so nothing is cleared.
  if (AllBoardChickenEggFlys.empty()) Clear();
}

float ChickenEggFlyManager::GetRandomDelayTime() const { return Random::Range(0.0f, waitingTimeBeforeFlyLimit); }

// Leaves ChickenEggFlyAnimators alone, because the delayed calls of FlyNextChick still take their
// animators from it.
void ChickenEggFlyManager::Clear() {
  _totalChickenEggFlyCount = _ActivatedChickenEggFlyCount = 0;
  _CurrentBoard_BoardChickenEggFlys.clear();
  AllBoardChickenEggFlys.clear();
  CurrentBoardIndex = -1;
}

void ChickenEggFlyManager::OnStart() { _signalBus->Subscribe(this, &ChickenEggFlyManager::OnActiveBoardChange); }

void ChickenEggFlyManager::OnActiveBoardChange(const OnActiveBoardChangeSignal& BoardIndex) {
  _ActivatedChickenEggFlyCount = 0;
  CurrentBoardIndex = BoardIndex.NewBoardIndex;
  _CurrentBoard_BoardChickenEggFlys.clear();
  ChickenEggFlyAnimators.clear();
  // The eggs are copied, not moved, so IsMultipleBoardLevel stays true in the later areas.
  for (const auto& [position, square] : AllBoardChickenEggFlys) {
    if (position.multiBoardIndex() == CurrentBoardIndex) _CurrentBoard_BoardChickenEggFlys[position] = square;
  }
  _totalChickenEggFlyCount = int(_CurrentBoard_BoardChickenEggFlys.size());
}

void ChickenEggFlyManager::Hatch(MyBoardItemSquareModel& square) {
  const ObstacleModelPtr top = BoardCandyObstacleItemHandler::GetPriorObstacleItem(square);
  auto* const egg = dynamic_cast<ChickenEggFlyObstacleController*>(
      BoardCandyObstacleItemHandler::GetObstacleController(square.pos, top));
  // The topmost obstacle may be something other than an egg, or have no controller. Such a square
  // is left as it is.
  if (!egg) return;
  const std::string label = Concat(LockSquareLabel, square.pos);
  const Lock lock = MyBoardManager::Instance->HoldSquare(square.pos, label, this);
  // The delay is not tied to this egg. Whichever delay ends first starts the egg that cracked
  // first.
  Tween::After(this, GetRandomDelayTime(), [this, key = Keys().AsignAnimation(Object(), label)] {
    FlyNextChick();
    Keys().UnAssignAnimation(key);
  });

  DropCandyItemContainerController& containers = *DropCandyItemContainerController::Instance;
  if (DropCandyItemController* const piece = containers.GetDropController(square.pos)) piece->Object().SetActive(false);
  // The obstacle is taken out while the container is still on the square. The egg keeps the id of
  // the removed container, because it can no longer be found by position when the chick has gone.
  square.container->RemoveObstacleModelItem(top);
  egg->SetHatchedContainer(containers.RemoveContainerAt(square));
}

void ChickenEggFlyManager::FlyNextChick() {
  // Eggs may have gone back to the pool during the delay. Their leases are dropped first, so that
  // this call is not spent on one of them.
  std::erase_if(ChickenEggFlyAnimators, [](const Lease<Animator>& egg) { return !egg; });
  if (ChickenEggFlyAnimators.empty()) return;
  // A draw of 2 plays EggChick_Fly_2.
  KovrinExtensionsMethods::PopAt(ChickenEggFlyAnimators, 0)->Play(Concat(FlyAnimName, Random::Range(1, kFlights + 1)));
}
