/*
 * Sets the sounds, visible parts and drawing order of simple obstacles. The constructors fill in
 * the sounds, and the ShowLayer overrides mostly use the model's durability or type to turn parts
 * on or off. Grouped views and the sunflower remember the last drawing order in addedOrder and
 * apply only the difference, so repeated calls do not add up. OnUseEnded clears that memory for
 * the next use.
 */
#include "game/board/pieces/obstacles/simple/ObstacleViews.h"

#include "engine/draw/Sorting.h"
#include "engine/objects/GameObject.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/sound/CandyAudioPoolManager.h"
#include "game/board/pieces/DropCandyItemContainerHandler.h"
#include "game/board/pieces/obstacles/simple/LeafAndTeddyObstacleController.h"
#include "game/core/helpers/SortingLayerUtils.h"

REGISTER(SimpleBoxObstacleView);
REGISTER(WoodenBoxObstacleView);
REGISTER(LeafAndTeddyObstacleView);
REGISTER(CoinObstacleView);
REGISTER(CreamCandyObstacleView);
REGISTER(WaterMelonObstacleView);
REGISTER(IceLayerObstacleView);
REGISTER(AkhrotObstacleView);
REGISTER(MoneyBankObstacleView);
REGISTER(TshirtObstacleView);
REGISTER(IceObstacleLayerObstacleView);
REGISTER(RopeTrapObstacleView);
REGISTER(HoneyBeeObstacleView);
REGISTER(SunFlowerObstacleView);

namespace {

using BoardSound = Match3BoardSoundEnums;

constexpr float kWoodenBoxScale = 0.85f;
constexpr int kSunFlowerOrderStep = 10;

}  // namespace

SimpleBoxObstacleView::SimpleBoxObstacleView() {
  // The order is click, first destroy sound, second destroy sound. Constructors that name the
  // members leave the others at their defaults.
  sounds = {BoardSound::SimpleBoxClick, BoardSound::SimpleBoxDestroy1, BoardSound::SimpleBoxDestroy2};
}
WaterMelonObstacleView::WaterMelonObstacleView() {
  sounds = {BoardSound::WaterMelonClick, BoardSound::WaterMelonDestroy1, BoardSound::WaterMelonDestroy2};
}
CoinObstacleView::CoinObstacleView() { sounds = {.destroy1 = BoardSound::IceDestroy1}; }
CreamCandyObstacleView::CreamCandyObstacleView() {
  sounds = {.destroy1 = BoardSound::WhiteCreamDestroy1, .destroy2 = BoardSound::WhiteCreamDestroy1};
}
IceLayerObstacleView::IceLayerObstacleView() {
  sounds = {.destroy1 = BoardSound::IceDestroy1, .destroy2 = BoardSound::IceDestroy2};
}
HoneyBeeObstacleView::HoneyBeeObstacleView() {
  sounds = {.destroy1 = BoardSound::HoneyBee1Audio, .destroy2 = BoardSound::HoneyBee2Audio};
}
IceObstacleLayerObstacleView::IceObstacleLayerObstacleView()
    : WrappingObstacleView(BoardSound::IceLayerClick, BoardSound::IceLayerDestroy) {}
RopeTrapObstacleView::RopeTrapObstacleView() : WrappingObstacleView(BoardSound::RopeClick, BoardSound::RopeDestroy) {}

void GroupedObstacleView::Describe(Description<GroupedObstacleView>& type) {
  type.Base<AnimatedObstacleView>().Field("targetSortingGroup", &GroupedObstacleView::targetSortingGroup);
}

void GroupedObstacleView::SetItemOrderLayer(int order) {
  if (!targetSortingGroup) return AnimatedObstacleView::SetItemOrderLayer(order);
  GameObject& group = targetSortingGroup->Object();
  // std::exchange stores the new order and returns the old one. If the group starts at 5, a call
  // with 20 gives 5 + 20 - 0 = 25, and a later call with 8 gives 25 + 8 - 20 = 13, which is again
  // 5 + 8.
  Sorting::Of(group).SetOrder(Sorting::OrderOf(group) + order - std::exchange(addedOrder, order));
}

void GroupedObstacleView::OnUseEnded() {
  AnimatedObstacleView::OnUseEnded();
  // The next call adds its order in full to the order that the group has then.
  addedOrder = 0;
}

void WoodenBoxObstacleView::ShowLayer() {
  GroupedObstacleView::ShowLayer();
  Object().SetLocalScale(kWoodenBoxScale);
}

void LeafAndTeddyObstacleView::Describe(Description<LeafAndTeddyObstacleView>& type) {
  type.Base<GroupedObstacleView>()
      .Field("_Controller", &LeafAndTeddyObstacleView::_Controller)
      .Field("teddy", &LeafAndTeddyObstacleView::teddy);
}

void LeafAndTeddyObstacleView::ShowLayer() {
  GroupedObstacleView::ShowLayer();
  const auto* const container = Object().GetAbove<DropCandyItemContainerHandler>();
  // Without a container or its model there is no piece, and the teddy stays hidden.
  const DropModelPtr piece =
      container && container->containerItemModel ? container->containerItemModel->dropItemModel : nullptr;
  // The teddy shows only through the last leaf, and only if the piece on the square is of its
  // type.
  teddy->SetActive(obstacleItemModel->durability == 1 && piece && piece->type == DropItemType::LeafAndTeddy);
}

void LeafAndTeddyObstacleView::SetObstacleItemType(ObstacleItemType type) {
  // The last leaf has two idle animations, so the controller picks one and the base class is not
  // called.
  if (type == ObstacleItemType::LeafAndTeddy1) return _Controller->PlayRandomIfState1();
  GroupedObstacleView::SetObstacleItemType(type);
}

WrappingObstacleView::WrappingObstacleView(Match3BoardSoundEnums click, Match3BoardSoundEnums breaking) {
  // The breaking sound fills both destroy entries, so it does not depend on which layer breaks.
  sounds = {click, breaking, breaking};
}

void WrappingObstacleView::Describe(Description<WrappingObstacleView>& type) {
  type.Base<AnimatedObstacleView>().Call("PlayBreakAudio", &WrappingObstacleView::PlayBreakAudio);
}

void RopeTrapObstacleView::Describe(Description<RopeTrapObstacleView>& type) {
  type.Base<WrappingObstacleView>().Field("CrossRope2Object", &RopeTrapObstacleView::CrossRope2Object);
}

// Durability 2 shows the second rope and durability 1 hides it.
void RopeTrapObstacleView::ShowLayer() { CrossRope2Object->SetActive(obstacleItemModel->durability > 1); }

void HoneyBeeObstacleView::Describe(Description<HoneyBeeObstacleView>& type) {
  type.Base<AnimatedObstacleView>().Field("beeParts", &HoneyBeeObstacleView::beeParts);
}

void HoneyBeeObstacleView::ShowLayer() {
  AnimatedObstacleView::ShowLayer();
  // Sets the parts in both directions, since a reused bee may still have them as its last use left
  // them.
  for (const Ref<GameObject>& part : beeParts) part->SetActive(obstacleItemModel->type == ObstacleItemType::HoneyBee1);
}

void SunFlowerObstacleView::Describe(Description<SunFlowerObstacleView>& type) {
  type.Base<AnimatedObstacleView>().Call("PlayActionAudio", &SunFlowerObstacleView::PlayActionAudio);
}

void SunFlowerObstacleView::SetItemOrderLayer(int order) {
  // Adds one amount to the orders in the object, so its parts keep their order among themselves.
  // Order 2 followed by order 5 adds 2 * 10 = 20 and then (5 - 2) * 10 = 30, which is 50 in total.
  SortingLayerUtils::IncreaseAllSortingOrders(Object(),
                                              (order - std::exchange(addedOrder, order)) * kSunFlowerOrderStep);
}

void SunFlowerObstacleView::PlayActionAudio() const { CandyAudioPoolManager::Play(BoardSound::SunFlower); }

void SunFlowerObstacleView::OnUseEnded() {
  AnimatedObstacleView::OnUseEnded();
  // Otherwise the last order of this use would be subtracted from the first order of the next one.
  addedOrder = 0;
}
