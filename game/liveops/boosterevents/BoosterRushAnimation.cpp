#include "game/liveops/boosterevents/BoosterRushAnimation.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Template.h"
#include "engine/time/Routine.h"
#include "engine/ui/Rect.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/drops/DropCandyItemManager.h"
#include "game/board/powerups/MyMatch3BoosterManager.h"
#include "game/level/course/Match3GameplayStateManager.h"
#include "game/liveops/boosterevents/BoosterRush.h"
#include "game/liveops/boosterevents/BoosterRushPABasketManager.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(BoosterRushAnimation);

namespace {

// The tier says how many of these the player gets. Tier 2, for example, brings a propeller and a bomb.
constexpr DropItemType kStreakPowerUps[BoosterRush::kTiers] = {DropItemType::Propeller, DropItemType::Bomb,
                                                               DropItemType::MultiColorBooster};
constexpr float kBasketY = -228;
constexpr float kFallenBasketY = -775;
constexpr float kBasketFallSeconds = 0.6f;
constexpr float kPictureJumpPower = 1;
constexpr float kLandedPictureScale = 0.5f;

}  // namespace

void BoosterRushAnimation::Describe(Description<BoosterRushAnimation>& type) {
  using Self = BoosterRushAnimation;
  type.Field("Basket", &Self::Basket)
      .Field("BasketHoldTime", &Self::BasketHoldTime)
      .Field("BasketFallDelay", &Self::BasketFallDelay)
      .Field("jumpEaseType", &Self::jumpEaseType)
      .Call("StartBoosterAnim", &Self::StartBoosterAnim);
}

void BoosterRushAnimation::OnStart() { boosterManager = MyMatch3BoosterManager::Instance; }

void BoosterRushAnimation::StartBoosterAnim() { Run(PlayBoosterRushAnimation({})); }

Routine BoosterRushAnimation::PlayBoosterRushAnimation(Callback<> completeAction) {
  const int tier = BoosterRush::Instance->BoosterRushCurrentLevel();
  std::vector<SquarePos> squares = boosterManager->boosterItemPositions;
  if (squares.empty()) squares = Match3GameplayStateManager::Instance->GetPowerUpPosWithRules(tier);
  if (std::ssize(squares) > tier) squares.erase(squares.begin() + tier, squares.end());
  if (squares.empty()) co_return completeAction();
  boosterManager->boosterItemPositions = squares;

  Lock input = Match3GameplayStateManager::Instance->HoldInput("BoosterRush", this);
  co_await Seconds(_animationDelay);
  const Ref<BoosterRushPABasketManager> basket = &ShowBasket(tier);
  co_await Seconds(basket->GetAnimationCompleteTime(tier) + BasketHoldTime);
  const Tween flight = EmptyBasket(*basket, tier, squares);
  co_await flight;
  if (!basket) co_return;
  basket->DestroyThis();
  PlacePowerUps(squares);
  input.Release();
  completeAction();
}

BoosterRushPABasketManager& BoosterRushAnimation::ShowBasket(int tier) {
  GameObject* const canvas = Scenes::Find(PopupManager::DefaultCanvasName);
  BoosterRushPABasketManager& basket = *Basket->Spawn<BoosterRushPABasketManager>(canvas);
  basket.Object().Get<Rect>()->SetAnchoredPosition({0, kBasketY});
  basket.OnBasket(tier);
  basket.PlayAnim(tier);
  boosterManager->isPlayedBoosterRushAnimation = true;
  return basket;
}

Tween BoosterRushAnimation::EmptyBasket(BoosterRushPABasketManager& basket, int tier,
                                        const std::vector<SquarePos>& squares) {
  GameObject& whole = basket.Object();
  const Tween sequence = Tween::Sequence(this).SetUnscaled();
  sequence.Insert(BasketFallDelay, Tween::MoveAnchoredY(whole, kFallenBasketY, kBasketFallSeconds));
  // Fade the basket out as well, because the place where it stops is still visible on a tablet.
  sequence.Insert(BasketFallDelay, Tween::Fade(whole, 0, kBasketFallSeconds).SetEase(Ease::InQuad));
  for (const SquarePos square : squares) {
    GameObject& picture = *basket.GetParent(tier).Child(0);
    basketItemsHolder.push_back(&picture);
    picture.SetParent(whole.Parent());
    const Vec2 place = MyBoardManager::Instance->SquarePositionToRealGlobalPosition(square);
    const Vec3 landing{place.x, place.y, picture.Position().z};
    sequence.Insert(0, Tween::Jump(picture, landing, kPictureJumpPower, 1, _itemJumpToPosSpeed).SetEase(jumpEaseType));
    sequence.Insert(0, Tween::Scale(picture, kLandedPictureScale, _itemJumpToPosSpeed));
  }
  return sequence;
}

void BoosterRushAnimation::PlacePowerUps(const std::vector<SquarePos>& squares) {
  auto& callbacks = DropCandyItemManager::Instance->OnSpawnZone;
  for (size_t i = 0; i < squares.size(); ++i) {
    const size_t inFlight = basketItemsHolder.size();
    callbacks[squares[i]] = {this, &BoosterRushAnimation::DestroyOldestPicture};
    boosterManager->CreatePowerUpAt(squares[i], kStreakPowerUps[i]);
    callbacks.erase(squares[i]);
    // The square was taken, and the power-up was made elsewhere. The callback above has not destroyed the picture.
    if (basketItemsHolder.size() == inFlight) DestroyOldestPicture();
  }
}

void BoosterRushAnimation::DestroyOldestPicture() {
  if (basketItemsHolder.empty()) return;
  if (const Ref<GameObject> picture = basketItemsHolder.front()) picture->Destroy();
  basketItemsHolder.pop_front();
}
