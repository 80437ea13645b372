/*
 * Shows a won run and then pays for it. SetUI reads the result from the event and decides how many
 * pins take part, a coroutine plays the count of coins, the sharing text and the pins in turn, and
 * the final tap pays the reward. The amount is stored in eventReward when the popup opens, so the
 * counted number and the paid one are the same.
 */
#include "game/liveops/lava/FrozenQuestResultPopUp.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/liveops/common/EventClaim.h"
#include "game/liveops/lava/FrozenQuestController.h"
#include "game/liveops/lava/FrozenQuestEvent.h"
#include "game/liveops/lava/FrozenQuestPlayerUI.h"

REGISTER(FrozenQuestResultPopUp);

namespace {

constexpr float rewardTextAnimationTime = 1.2f;
constexpr float rewardScaleUpTime = 0.22f;
// Not three axes but three uniform scales, played one after another: up to 1.25, down to 0.95,
// then to 1.
constexpr Vec3 rewardScaleUpValues{1.25f, 0.95f, 1};

}  // namespace

void FrozenQuestResultPopUp::Describe(Description<FrozenQuestResultPopUp>& type) {
  using Self = FrozenQuestResultPopUp;
  type.Base<FrozenQuestShow>()
      .Field("sharingTextObj", &Self::sharingTextObj)
      .Field("coinsTextUI", &Self::coinsTextUI)
      .Field("coinsParticleSystem", &Self::coinsParticleSystem)
      .Field("rewardParent", &Self::rewardParent);
}

void FrozenQuestResultPopUp::OnPopupOpen() {
  // Must come before the coroutine, which reads eventReward and expects the right pins to be
  // active.
  SetUI();
  Run(ShowEventWinAnimation());
}

void FrozenQuestResultPopUp::SetUI() {
  const FrozenQuestEvent& quest = *FrozenQuestEvent::Instance;
  // Leaves out the player, who is one of the winners. With 5 players left, the text says 4 and
  // pins 0 to 3 are active. If there are more winners than pins, all pins are active but the text
  // still gives the full number.
  const int others = quest.GetTotalPlayersLeft(quest.frozenQuestData.totalLevelStreakToCompleteForWin) - 1;
  eventReward = quest.GetEventReward();
  for (int i = 0; i < int(botsPlayersProfiles.size()); ++i) botsPlayersProfiles[i]->Object().SetActive(i < others);
  sharingTextObj->SetTerm(Sharing_Text_Format, others);
  sharingTextObj->Object().SetLocalScale(0.f);
  coinsTextUI->SetText("0");
  coinsParticleSystem->SetActive(false);
}

Routine FrozenQuestResultPopUp::ShowEventWinAnimation() {
  PlayInAnimation();
  const auto show = [this](float coins) { coinsTextUI->SetText(KovrinExtensionsMethods::ToFormat(int(coins))); };
  const Tween count = Tween::Value(this, 0.f, float(eventReward.amount), rewardTextAnimationTime, show);
  // Starts the count when the last of the fixed parts begins to pop in: with 6 parts, after 0.5 s.
  // The entrance itself isn't awaited.
  co_await count.SetEase(Ease::Linear).SetDelay(timeDelayBetweenObjects * float(scaleUpAnimationObjects.size() - 1));
  OnPlayRewardScaleUpAnimation();
  co_await Pop(sharingTextObj->Object());
  co_await PlayBotProfilesScaleUp();
  OnPlayTapToContinueButtonAnimation();
}

void FrozenQuestResultPopUp::OnPlayRewardScaleUpAnimation() {
  Tween::Sequence(this)
      .Append(Tween::Scale(rewardParent, rewardScaleUpValues.x, rewardScaleUpTime))
      .Append(Tween::Scale(rewardParent, rewardScaleUpValues.y, rewardScaleUpTime * scaleTimeController))
      .Call([this] { coinsParticleSystem->SetActive(true); })
      .Append(Tween::Scale(rewardParent, rewardScaleUpValues.z, rewardScaleUpTime * scaleTimeController));
}

Tween FrozenQuestResultPopUp::PlayBotProfilesScaleUp() {
  const Tween all = Tween::Sequence(this);
  float start = 0;
  for (const auto& figure : botsPlayersProfiles) {
    // SetUI activates pins from the front, so the first inactive one ends the row. Stopping here
    // also keeps the tap button from waiting for pins that nobody sees.
    if (!figure->Object().IsActive()) break;
    all.Insert(start, Pop(figure->Object()));
    start += timeDelayBetweenObjects;
  }
  return all;
}

void FrozenQuestResultPopUp::Continue() {
  Close();
  // The win may be paid already, because a new cycle has begun while this popup was open.
  if (!FrozenQuestEvent::Record().HasUnpaidWin()) return;
  const EventClaim claim{AllEvents::Lava_Quest, {eventReward}, FrozenQuestController::kTitle};
  claim.Pay([] { FrozenQuestEvent::Instance->OnEventFinished(); }, {});
  FrozenQuestController::ReportShare(eventReward);
  FrozenQuestController::Instance->OnMainLevelPanelVisited();
}
