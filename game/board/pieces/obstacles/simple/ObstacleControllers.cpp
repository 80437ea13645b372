/*
 * Adds particles, sounds and special animations to the hits and touches of simple obstacles. The
 * Animate overrides pass their callbacks on to the base class, named Frame here, some of them
 * through SheddingObstacleController. The order of calls matters: a collect animation is played
 * after Frame::Animate, while the money bank registers its coin callback before the animation
 * starts. The floor ice also takes itself out of its manager and counts towards the goal.
 */
#include "game/board/pieces/obstacles/simple/ObstacleControllers.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/objects/Template.h"
#include "game/board/blocks/kulfi/MyChocoKulfiManager.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/kinds/KindRange.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/pieces/DropCandyItemContainerHandler.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemAnimCompo.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemHandler.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemView.h"
#include "game/core/pool/GarbageBoy.h"

REGISTER(SheddingObstacleController);
REGISTER(SimpleBoxObstacleController);
REGISTER(WaterMelonObstacleController);
REGISTER(WoodenBoxObstacleController);
REGISTER(RopeTrapObstacleController);
REGISTER(IceObstacleLayerObstacleController);
REGISTER(MoneyBankObstacleController);
REGISTER(TshirtObstacleController);
REGISTER(CreamCandyObstacleController);
REGISTER(CoinObstacleController);
REGISTER(HoneyBeeObstacleController);
REGISTER(AkhrotObstacleController);
REGISTER(IceLayerObstacleController);

namespace {

using enum ObstacleItemType;
using Frame = BoardCandyObstacleItemController;

constexpr std::string_view kCollect = "Collect";
constexpr float kFloorIceBusyTime = 0.5f;

}  // namespace

void SheddingObstacleController::Describe(Description<SheddingObstacleController>& type) {
  type.Base<Frame>().Field("particleTemplate", &SheddingObstacleController::particleTemplate);
}

void SheddingObstacleController::Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) {
  PlayParticle(particleTemplate, StateName());
  Frame::Animate(nearEnd, startFall, onComplete);
}

void SheddingObstacleController::OnMouseDown() {
  AnimateClick();
  obstacleItemView->PlayClickAudio();
}

void SimpleBoxObstacleController::Describe(Description<SimpleBoxObstacleController>& type) {
  // Frame is given as the base instead of SheddingObstacleController, so the field is described
  // under the older name only. The member is named through the derived class, because C++ does not
  // let a derived class form a pointer to a protected member through the base. The other kinds
  // that share particleTemplate do the same.
  type.Base<Frame>().Field("simpleBoxParticleTemplate", &SimpleBoxObstacleController::particleTemplate);
}

void WaterMelonObstacleController::Describe(Description<WaterMelonObstacleController>& type) {
  type.Base<Frame>().Field("waterMelonParticleTemplate", &WaterMelonObstacleController::particleTemplate);
}

void WoodenBoxObstacleController::Describe(Description<WoodenBoxObstacleController>& type) {
  type.Base<Frame>().Field("boxParticleTemplate", &WoodenBoxObstacleController::particleTemplate);
}

void RopeTrapObstacleController::Describe(Description<RopeTrapObstacleController>& type) {
  type.Base<Frame>().Field("CrossRopeParticleTemplate", &RopeTrapObstacleController::particleTemplate);
}

void MoneyBankObstacleController::Describe(Description<MoneyBankObstacleController>& type) {
  type.Base<Frame>().Field("MoneyBankParticleTemplate", &MoneyBankObstacleController::particleTemplate);
}

void MoneyBankObstacleController::Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) {
  PrepareAnimation();
  const auto flyCoin = [this] {
    // The position is read when the callback runs, so the coin starts from where the object is at
    // that moment.
    Match3MyTargetItemManager::Instance->CreateCoinItemTween(Object().Position(), CoinGiverTypeEnum::MoneyBank);
  };
  // Has to be registered before the animation starts, or its event could come too early. The
  // object must carry a GiveCoinAnimCompo.
  Object().Get<GiveCoinAnimCompo>()->RegisterCoinTweenEvent({this, flyCoin});
  SheddingObstacleController::Animate(nearEnd, startFall, RaiseUntil(onComplete));
}

void IceObstacleLayerObstacleController::Describe(Description<IceObstacleLayerObstacleController>& type) {
  using Self = IceObstacleLayerObstacleController;
  type.Base<Frame>()
      .Field("IceObstacleLayerParticleTemplate", &Self::particleTemplate)
      .Call("PrintCurrentObstacleType", &Self::PrintCurrentObstacleType);
}

void IceObstacleLayerObstacleController::Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) {
  SheddingObstacleController::Animate(nearEnd, startFall, onComplete);
  // The piece inside the ice has its own reaction, which its container plays. If there is no
  // container at the hit square, only the ice is animated.
  if (auto* const container = ContainerAt(obstacleItemModel->HitPosition)) container->AnimateIceObstacleLayerBreak();
}

void IceObstacleLayerObstacleController::OnMouseDown() {
  // A touch is not a hit, so the container is looked up by the square under the ice and not by
  // HitPosition. The piece reuses its animation for the end of a fall.
  if (auto* const container = ContainerAt(SquareUnder())) container->AnimateIceObstacleLayerFallStop();
  obstacleItemView->PlayClickAudio();
}

void IceObstacleLayerObstacleController::PrintCurrentObstacleType() const { Log::Error(StateName()); }

void TshirtObstacleController::Describe(Description<TshirtObstacleController>& type) {
  type.Base<Frame>().Field("TshirtParticleTemplate", &TshirtObstacleController::TshirtParticleTemplate);
}

void TshirtObstacleController::Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) {
  PlayParticle(TshirtParticleTemplate, StateName("Destroy"));
  Frame::Animate(nearEnd, startFall, onComplete);
}

// Uses the same condition as OnMouseDown, so only Tshirt1 reacts to a tap and passes it on.
bool TshirtObstacleController::PassesTapsOn() const { return ItemType() == Tshirt1; }

void TshirtObstacleController::OnMouseDown() {
  if (ItemType() != Tshirt1) return;
  AnimateClick();
  OnTapParticle();
}

void CreamCandyObstacleController::Describe(Description<CreamCandyObstacleController>& type) {
  type.Base<Frame>().Field("CreamParticleTemplate", &CreamCandyObstacleController::CreamParticleTemplate);
}

void CreamCandyObstacleController::Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) {
  Frame::Animate(nearEnd, startFall, onComplete);
  // ItemType() still names the layer that was hit, so these two types mean that nothing of the
  // cream is left afterwards.
  const bool isLast = IsOneOf(ItemType(), {WhiteCream1, YellowCream1});
  if (isLast && IsWanted(BoardCandyObstacleItemHandler::GetTargetTypeForObstacleItem(ItemType()))) {
    // Takes over from the animation that Frame::Animate has just started, so it must come after
    // that call. Cream that is not wanted, or has layers left, gets particles instead.
    PlayState(StateName(kCollect));
  } else {
    PlayParticle(CreamParticleTemplate, StateName());
  }
}

void CoinObstacleController::Describe(Description<CoinObstacleController>& type) {
  type.Base<Frame>().Field("CoinParticleTemplate", &CoinObstacleController::CoinParticleTemplate);
}

void CoinObstacleController::Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) {
  Frame::Animate(nearEnd, startFall, onComplete);
  PlayParticle(CoinParticleTemplate);
  // Unlike cream and bees, a coin flies and plays its collect state without a check for a goal.
  Match3MyTargetItemManager::Instance->CreateCoinItemTween(Object().Position(), CoinGiverTypeEnum::Chest);
  PlayState(StateName(kCollect));
}

void HoneyBeeObstacleController::Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) {
  Frame::Animate(nearEnd, startFall, onComplete);
  // A hit on HoneyBee2 leaves one layer, so only a sound is added. On the last layer, the collect
  // state takes the place of the destroy sound if bees are wanted.
  if (ItemType() == HoneyBee2) {
    obstacleItemView->PlayDestroy2Audio();
  } else if (IsWanted(Match3TargetItemEnum::HoneyBee)) {
    PlayState(StateName(kCollect));
  } else {
    obstacleItemView->PlayDestroy1Audio();
  }
}

void HoneyBeeObstacleController::AnimateRocketShake(SquarePos self, SquarePos RocketBasePosition, SquarePos diffPos) {
  // A column step in diffPos decides alone. Otherwise the rocket's column does: a bee in column 3
  // and a rocket in column 5 give 3 - 5 = -2, so the bee shakes to the left. In the same column
  // the result is 0 and no shake plays.
  const int side = diffPos.SquareCol != 0 ? diffPos.SquareCol : self.SquareCol - RocketBasePosition.SquareCol;
  PrepareAnimation();
  if (side != 0) PlayState(side < 0 ? "ShakeLeft" : "ShakeRight");
}

void AkhrotObstacleController::Describe(Description<AkhrotObstacleController>& type) {
  type.Base<Frame>()
      .Field("breakParticale", &AkhrotObstacleController::breakParticale)
      .Field("blastFirstAnimation", &AkhrotObstacleController::blastFirstAnimation);
}

// This method and AnimateDecrease cover both outcomes of a hit, so the particles play whether the
// walnut goes or only loses a layer.
void AkhrotObstacleController::AnimateDestroy(SquarePos squarePosition) {
  PlayParticle(breakParticale);
  Frame::AnimateDestroy(squarePosition);
}

void AkhrotObstacleController::AnimateDecrease(SquarePos squarePosition) {
  PlayParticle(breakParticale);
  Frame::AnimateDecrease(squarePosition);
}

void AkhrotObstacleController::OnMouseDown() {
  PrepareAnimation();
  PlayState(blastFirstAnimation ? "Akhrot_Tap_2" : "Akhrot_Tap_1");
}

void IceLayerObstacleController::Describe(Description<IceLayerObstacleController>& type) {
  type.Base<Frame>().Field("iceParticleTemplate", &IceLayerObstacleController::iceParticleTemplate);
}

void IceLayerObstacleController::Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) {
  // There are two particle variants: IceLayer1 and IceLayer3 share the first, and other types use
  // the second.
  PlayParticle(iceParticleTemplate, IsOneOf(ItemType(), {IceLayer1, IceLayer3}) ? "IceLayer1" : "IceLayer2");
  Frame::Animate(nearEnd, startFall, onComplete, {.AutoUnregister = kFloorIceBusyTime});
}

// The manager drops the ice at the end of this method, but the object stays registered until the
// animation completes. The goal is counted only then.
void IceLayerObstacleController::AnimateDestroy(SquarePos squarePosition) {
  const Ref<MyChocoKulfiManager> ice = MyChocoKulfiManager::Instance;
  // Captures copies of the manager reference and the square, because the callback can outlive this
  // call.
  const auto onComplete = [=, this] {
    Clear();
    // Makes the removal count once: if the object is no longer registered, it is neither despawned
    // nor added to the goal.
    if (!ice->GetIceObstacleObject(squarePosition)) return;
    ice->RemoveIceObstacleObject(squarePosition);
    GarbageBoy::DespawnThis(&Object());
    Match3MyTargetItemManager::Instance->AddToTargetItem(Match3TargetItemEnum::IceLayer, 1);
  };
  Animate({ice, &MyChocoKulfiManager::CheckChocoKulfis}, nullptr, {this, onComplete});
  ice->RemoveIceObstacle(squarePosition);
}
