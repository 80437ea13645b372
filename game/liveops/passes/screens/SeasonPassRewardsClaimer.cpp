/*
 * Plays the animation of claimed items with a pool of reusable objects. The claimer asks for one
 * position per reward, takes an inactive object for each, and starts it a little later than the
 * one before. Whether an object is active is the only sign that it is in use: playing activates
 * it, and the end of its animation deactivates it, which returns it to the pool.
 */
#include "game/liveops/passes/screens/SeasonPassRewardsClaimer.h"

#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"
#include "game/hud/rewards/movers/RewardsPositionGetter.h"
#include "game/liveops/passes/screens/SeasonPassRewardViews.h"

REGISTER(SeasonPassRewardClaimObject);
REGISTER(SeasonPassRewardsClaimer);

void SeasonPassRewardClaimObject::Describe(Description<SeasonPassRewardClaimObject>& type) {
  using Self = SeasonPassRewardClaimObject;
  type.Field("views", &Self::views)
      .Field("hightChangeForAnimation", &Self::hightChangeForAnimation)
      .Field("hightChangeTime", &Self::hightChangeTime);
}

void SeasonPassRewardClaimObject::OnPlayRewardClaimAnimation(const ItemAmountPair& pair, Vec3 position, float delay) {
  constexpr float kGrowSeconds = 0.2f;
  views->ResetViews();
  views->ShowView(pair);
  // Activated at once, even if the delay is long. Otherwise the claimer's next search would pick
  // this same object for the following reward.
  Object().SetActive(true);
  Object().SetPosition(position);
  // Scale 0 keeps the waiting object invisible until its delay is over.
  Object().SetLocalScale(0);
  // With a delay of 0.5 and a rise time of 1, the item grows to 1.2 until 0.7 s, shrinks to 1
  // until 0.9 s, and rises and fades in until 1.5 s. Then it is deactivated.
  Tween::Sequence(this)
      .Insert(delay, Tween::MoveY(Object(), position.y + hightChangeForAnimation, hightChangeTime))
      .Insert(delay, Tween::Fade(Object(), 1, hightChangeTime).From(0).SetEase(Ease::OutExpo))
      .Insert(delay, Tween::Scale(Object(), 1.2f, kGrowSeconds))
      .Insert(delay + kGrowSeconds, Tween::Scale(Object(), 1, kGrowSeconds))
      .OnComplete([this] { Object().SetActive(false); });
}

void SeasonPassRewardsClaimer::Describe(Description<SeasonPassRewardsClaimer>& type) {
  using Self = SeasonPassRewardsClaimer;
  type.Field("rewardsPositionGetter", &Self::rewardsPositionGetter)
      .Field("rewardClaimObjectTemplate", &Self::rewardClaimObjectTemplate)
      .Field("defaultGenerationCount", &Self::defaultGenerationCount)
      .Field("delayBetweenTwoObjects", &Self::delayBetweenTwoObjects);
}

// Fills the pool up to the default count. Enabling again adds nothing once that many exist.
void SeasonPassRewardsClaimer::OnEnabled() {
  while (std::ssize(generatedRewardClaimObjects) < defaultGenerationCount) Generate();
}

void SeasonPassRewardsClaimer::OnPlayClaimAnimation(const std::vector<ItemAmountPair>& rewards, const Rect& target) {
  const std::vector<Vec3> places =
      rewardsPositionGetter->GetRewardsPositions(target.WorldCenter(), int(rewards.size()));
  for (size_t i = 0; i < rewards.size(); ++i) {
    GetUnUsedSeasonPassRewardClaimObject().OnPlayRewardClaimAnimation(rewards[i], places[i],
                                                                      float(i) * delayBetweenTwoObjects);
  }
}

SeasonPassRewardClaimObject& SeasonPassRewardsClaimer::GetUnUsedSeasonPassRewardClaimObject() {
  for (const Ref<SeasonPassRewardClaimObject>& pooled : generatedRewardClaimObjects) {
    if (!pooled->Object().IsActive()) return *pooled;
  }
  return Generate();
}

SeasonPassRewardClaimObject& SeasonPassRewardsClaimer::Generate() {
  SeasonPassRewardClaimObject& made = *rewardClaimObjectTemplate->Spawn<SeasonPassRewardClaimObject>(&Object());
  // A new object must start inactive, or the search would take it for one in use.
  made.Object().SetActive(false);
  generatedRewardClaimObjects.push_back(&made);
  return made;
}
