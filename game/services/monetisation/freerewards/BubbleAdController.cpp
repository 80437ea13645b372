#include "game/services/monetisation/freerewards/BubbleAdController.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "engine/time/Clock.h"
#include "engine/time/Random.h"
#include "game/core/app/SceneNames.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/services/accounts/remote/RemoteSignals.h"
#include "game/services/monetisation/ads/AdMoments.h"

REGISTER(BubbleAdController);

namespace {

constexpr int kExtraSecondsBetweenBubbles = 25;

}  // namespace

void BubbleAdController::Describe(Description<BubbleAdController>& type) {
  type.Field("adBubbles", &BubbleAdController::adBubbles);
}

void BubbleAdController::OnCreated() {
  if (instance) return Object().Destroy();
  instance = this;
  RemoteAds::OnBubbleWanted.Add(this, &BubbleAdController::StartBubble);
}

void BubbleAdController::OnPause(bool paused) {
  if (paused) return routine.Stop();
  if (GlobalVariable::IsBubbleAdAvalible) StartBubble();
}

void BubbleAdController::StartBubble() {
  routine.Stop();
  routine = Run(CountSeconds());
}

Routine BubbleAdController::CountSeconds() {
  for (int count = 1; GlobalVariable::IsBubbleAdAvalible; ++count) {
    if (float(count) >= GlobalVariable::BubbleAdTime) {
      count = -kExtraSecondsBetweenBubbles;
      ShowAdBubble();
    }
    co_await Seconds(1);
  }
}

void BubbleAdController::ShowAdBubble() {
  if (!GameUtilities::IsRewardedVideoAdReady() || Scenes::Active().Name() != SceneNames::kMain) {
    return GameUtilities::LoadRewardedAd(WatchAdTypes::Bubble);
  }
  if (adBubbles.empty() || AdMoments::IsStoryOnScreen()) return;
  // Do not replace the last bubble now. The player may be watching its video, and it still has to pay the reward.
  if (AdMoments::IsFullScreenAdUp()) return;
  if (lastGeneratedbubble) lastGeneratedbubble->Destroy();
  lastGeneratedbubble = GameObject::Spawn(Random::Pick(adBubbles), &Object());
}
