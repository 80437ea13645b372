/*
 * Runs a block that throws creams onto the board, and keeps the model's stock and the goal
 * manager's count of flying creams in step with the animations. SetModel loads the first colour.
 * After that, each hit that finds a target square runs ShrinkBar, ThrowCream and LoadNextCream in
 * this order. currentObstacleType links these steps: ThrowCream uses the colour that the previous
 * LoadNextCream chose and showed. The stock per colour is in the model's itemAmounts, while the
 * bar follows the durability.
 */
#include "game/board/blocks/creamer/CreamMachineBlockController.h"

#include "engine/draw/SpriteView.h"
#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/squares/CandySpawnPatternModel.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemHandler.h"
#include "game/board/pieces/obstacles/simple/CreamCandyTweenAnimationComponent.h"

REGISTER(CreamMachineBlockView);
REGISTER(CreamMachineAnimationComponent);
REGISTER(CreamMachineBlockController);

using enum ObstacleItemType;

namespace {

constexpr float kStartScale = 0.8f;

// Returns a reference into the model, so callers change the stock itself. Slot 0 is for white; any
// other value of `cream` leads to slot 1.
int& StockOf(SquareGroupBlockModel& machine, ObstacleItemType cream) {
  return machine.itemAmounts[cream == WhiteCream1 ? 0 : 1];
}

// Counts the creams that were thrown but have not landed, by colour. ThrowCream adds one and its
// landing callback takes it off again, so the two must stay paired.
int& CreamsInFlight(ObstacleItemType cream) {
  Match3MyTargetItemManager& goals = *Match3MyTargetItemManager::Instance;
  return cream == WhiteCream1 ? goals.activeCreamTweenAmount : goals.YellowCreamTweenAmount;
}

ObstacleItemType OtherThan(ObstacleItemType cream) { return cream == WhiteCream1 ? YellowCream1 : WhiteCream1; }

}  // namespace

void CreamMachineAnimationComponent::Describe(Description<CreamMachineAnimationComponent>& type) {
  type.Base<BlockAnimationComponent>()
      .Field("barTweenDuration", &CreamMachineAnimationComponent::barTweenDuration)
      .Field("barAnimationStartDelay", &CreamMachineAnimationComponent::barAnimationStartDelay)
      .Field("throwStyle", &CreamMachineAnimationComponent::throwStyle);
}

void CreamMachineBlockController::Describe(Description<CreamMachineBlockController>& type) {
  type.Base<SquareGroupBlockController>()
      .Field("CreamObject", &CreamMachineBlockController::CreamObject)
      .Field("CreamTween", &CreamMachineBlockController::CreamTween)
      .Field("bar_Tween_Renderer", &CreamMachineBlockController::bar_Tween_Renderer)
      .Field("whiteLook", &CreamMachineBlockController::whiteLook)
      .Field("yellowLook", &CreamMachineBlockController::yellowLook);
}

void CreamMachineBlockController::SetModel(BlockModelPtr model) {
  SquareGroupBlockController::SetModel(std::move(model));
  // The durability at loading is the full mark by which ShrinkBar divides later.
  maxDurability = Durability();
  LoadNextCream("Idle");
}

// Takes an entry off the pattern with each call, even if its colour is then replaced. With 0 white
// and 3 yellow creams left, a white entry gives YellowCream1.
ObstacleItemType CreamMachineBlockController::PatternPopItem() {
  const bool wantsWhite = SquareGroupBlockModel->spawnPatternModel->PopItem().obstacleItemType == WhiteCream1;
  const ObstacleItemType wanted = wantsWhite ? WhiteCream1 : YellowCream1;
  return StockOf(*SquareGroupBlockModel, wanted) < 1 ? OtherThan(wanted) : wanted;
}

void CreamMachineBlockController::AnimateDecrease(DropItemType /*sourceType*/) {
  if (const std::optional<SquarePos> target = BlockThrow::PickSquare()) {
    ShrinkBar();
    ThrowCream(*target);
    // Must follow ThrowCream: it overwrites the colour being thrown, and its choice must see the
    // stock without that cream.
    LoadNextCream("Create");
    createCalled = true;
    animationComponent->RegisterAnimationCompleteAction({this, [this] { createCalled = false; }});
  } else if (Durability() > 0) {
    // Gives back the point of durability that the hit took, so the loaded cream waits for the next
    // hit.
    ++SquareGroupBlockModel->durability;
  } else {
    const auto goal = BoardCandyObstacleItemHandler::GetTargetTypeForObstacleItem(currentObstacleType);
    Match3MyTargetItemManager::Instance->AddToTargetItem(goal, 1);
  }
}

void CreamMachineBlockController::AnimateDestroy(Callback<> startFall, Callback<> onComplete) {
  BeginRemoval(std::move(startFall), std::move(onComplete));
  barSequence.Kill();
  PlayRemoval("Destroy");
}

void CreamMachineBlockController::AnimateClick() {
  if (!destroyCalled && !createCalled) animator->Play("Click");
}

void CreamMachineBlockController::OnUseEnded() {
  SquareGroupBlockController::OnUseEnded();
  // If the use ends during a "Create" clip, its completion may not be reported, and a flag left
  // set would block clicks in the next use.
  createCalled = false;
}

const CreamMachineAnimationComponent& CreamMachineBlockController::Timing() const {
  return static_cast<const CreamMachineAnimationComponent&>(*animationComponent);
}

// The clip's states have the name of the other colour: when white cream is loaded, "YellowCream1Idle" is played.
void CreamMachineBlockController::LoadNextCream(std::string_view statePostfix) {
  currentObstacleType = PatternPopItem();
  whiteLook->SetActive(currentObstacleType == WhiteCream1);
  yellowLook->SetActive(currentObstacleType == YellowCream1);
  animator->Play(Concat(EnumName(OtherThan(currentObstacleType)), statePostfix));
}

void CreamMachineBlockController::ThrowCream(SquarePos target) {
  // The landing callback needs its own copy of the colour, since currentObstacleType names the
  // next cream by then.
  const ObstacleItemType cream = currentObstacleType;
  --StockOf(*SquareGroupBlockModel, cream);
  ++CreamsInFlight(cream);
  GameObject& item = BlockThrow::SpawnItem(CreamTween, CreamObject->Position());
  auto& picture = *item.Get<CreamCandyTweenAnimationComponent>();
  picture.SetSprite(cream);
  picture.Root->SetLocalScale(kStartScale);
  BlockThrow::Throw(item, Timing().throwStyle,
                    {.obstacle = cream,
                     .target = target,
                     .animationKey = Concat("CreamMachineDecrease", Durability()),
                     .flightLock = Concat("CreamMachine", SquareGroupBlockModel->mainPosition),
                     .landingLock = "CreamMachine",
                     .onLanded = {Match3MyTargetItemManager::Instance, [cream] { --CreamsInFlight(cream); }}});
}

void CreamMachineBlockController::ShrinkBar() {
  const auto show = [bar = bar_Tween_Renderer](float width) {
    bar->SetSize(Vec2(width, bar->Size().y));
    bar->Object().SetLocalPosition({width / 2, 0, 0});
  };
  // Both values are cast, as an integer division would give 0 for every partly used stock. With 7
  // of 10 left, the bar goes to width 0.7 and its centre to 0.35, so its near end stays in place.
  const float left = float(Durability()) / float(maxDurability);
  barSequence = Tween::Value(this, bar_Tween_Renderer->Size().x, left, Timing().barTweenDuration, show)
                    .SetDelay(Timing().barAnimationStartDelay);
}
