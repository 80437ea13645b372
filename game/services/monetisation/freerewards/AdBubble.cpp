#include "game/services/monetisation/freerewards/AdBubble.h"

#include "engine/draw/Camera.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/time/Routine.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/services/monetisation/ads/AdMoments.h"

REGISTER(AdBubble);

namespace {

constexpr float kBubbleHeightShare = 0.67f;
constexpr float kBeyondTheEdge = 1;
// In seconds, after the ad has closed. By then the provider has paid, if the player has watched the video to its end.
constexpr float kWaitForReward = 1;
constexpr float kVanishSeconds = 0.25f;

}  // namespace

void AdBubble::Describe(Description<AdBubble>& type) {
  type.Field("ItemAmountPair", &AdBubble::ItemAmountPair)
      .Field("speed", &AdBubble::speed)
      .Field("amplitude", &AdBubble::amplitude)
      .Field("frequency", &AdBubble::frequency);
}

void AdBubble::OnUpdate() {
  const Camera* const camera = Camera::Main();
  if (!camera || isStopped) return;
  if (AdMoments::IsStoryOnScreen()) return Vanish();
  if (!std::exchange(isSetData, true)) {
    initialPosition = Vec3(camera->ViewToWorld({1, kBubbleHeightShare}) + Vec2(kBeyondTheEdge, 0));
    Object().SetPosition(initialPosition);
  }
  const float x = Object().Position().x - speed * Clock::Delta();
  Object().SetPosition({x, initialPosition.y + amplitude * float(std::sin(Clock::Now() * frequency)), 0});
  if (x < camera->WorldBox().min.x - kBeyondTheEdge) Object().Destroy();
}

void AdBubble::Vanish() {
  isStopped = true;
  Tween::Scale(Object(), 0, kVanishSeconds).OnComplete(this, [this] { Object().Destroy(); });
}

void AdBubble::OnClicked(const Touch&) {
  if (std::exchange(isStopped, true)) return;
  WatchAds();
  Run(DriftOnUnlessPaid());
}

void AdBubble::WatchAds() { GameUtilities::WatchAdToGetReward(this, WatchAdTypes::Bubble); }

Routine AdBubble::DriftOnUnlessPaid() {
  while (AdMoments::IsFullScreenAdUp()) co_await NextFrame();
  co_await UnscaledSeconds(kWaitForReward);
  isStopped = false;
}

std::vector<::ItemAmountPair> AdBubble::VideoGift() const { return ItemAmountPair; }

void AdBubble::GiveAdWatchReward() {
  SidePanelPopUp::MoveItemInScreen(ItemAmountPair, {});
  Object().Destroy();
}
