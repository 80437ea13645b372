#include "game/liveops/hunts/WeaklyChallengesController.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/GameDelegates.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/level/enter/LevelEnterPopup.h"
#include "game/liveops/common/EventPopup.h"
#include "game/liveops/common/EventReport.h"
#include "game/liveops/eventdata/ABTestingEventsHelper.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/bridge/InGameEventsHandler.h"
#include "game/liveops/framework/schedule/WeekMonthlyEventTimer.h"
#include "game/liveops/panel/EventInfoButtonClickAction.h"
#include "game/liveops/panel/HintInfo.h"
#include "game/ports/DevToolsPort.h"
#include "game/services/analytics/events/ByteBrewGameEvents.h"
#include "game/services/analytics/playdata/GameEventsDataCollect.h"
#include "game/services/analytics/playdata/RewardsDataCollect.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/shell/widgets/ImageTextItem.h"

REGISTER(WeaklyChallengesController);

using ByteBrewEventsHeader::WeeklyChallenge;

void WeaklyChallengesController::Describe(Description<WeaklyChallengesController>& type) {
  using Self = WeaklyChallengesController;
  type.Inject(&Self::popupManager)
      .Call("TestReset", &Self::TestReset)
      .Field("week", &Self::week)
      .Field("ProgressHuntSprite", &Self::ProgressHuntSprite)
      .Field("ProgressFillerImage", &Self::ProgressFillerImage)
      .Field("m_progreeFillerText", &Self::m_progreeFillerText)
      .Field("HuntName", &Self::HuntName)
      .Field("HuntHintText", &Self::HuntHintText)
      .Field("m_claimReward", &Self::m_claimReward)
      .Field("ClaimedButton", &Self::ClaimedButton)
      .Field("m_claimButtonText", &Self::m_claimButtonText)
      .Field("rewardSlots", &Self::rewardSlots)
      .Field("TimerText", &Self::TimerText)
      .Field("m_rewardOrigin", &Self::m_rewardOrigin)
      .Field("_eventNameKey", &Self::_eventNameKey)
      .Call("ClaimButtonOnClick", &Self::ClaimButtonOnClick)
      .Call("ClickedOnClaimedButton", &Self::ClickedOnClaimedButton)
      .Call("LoadHuntHintOn_i_ButtonPress", &Self::LoadHuntHintOn_i_ButtonPress);
}

int WeaklyChallengesController::DayActiveID() { return DailyHunt::CurrentDay(); }

bool WeaklyChallengesController::IsProgressReachToTargetReward() {
  return DailyHunt::Progress() >= DailyHunt::TodaysTarget();
}

void WeaklyChallengesController::OnCreated() {
  instance = this;
  const auto* const sheet = ABTestingEventsHelper::GetEventData<HuntGoogleSheet>(EventCalenderName::WeeklyHunt);
  Log::Info("SetABTestingData: ", sheet && !sheet->list.empty() ? "True" : "False", ",WeeklyHunt");
  if (WeekMonthlyEventTimer* const timer = EventPopup::TimerOf(_eventNameKey)) timer->AddTimerText(*TimerText);
  SetUp();
  DailyHunt::OnChanged.Add(this, &WeaklyChallengesController::SetUp);
}

void WeaklyChallengesController::OnDisabled() {
  if (WeekMonthlyEventTimer* const timer = EventPopup::TimerOf(_eventNameKey)) timer->RemoveTimerText(TimerText);
}

void WeaklyChallengesController::SetUp() {
  StartEvent();
  const HuntData& hunt = DailyHunt::TodaysHunt();
  HuntName->SetTerm(hunt.HuntName);
  HuntHintText->SetTerm(hunt.HuntHintText, DailyHunt::TodaysTarget());
  ProgressHuntSprite->SetSprite(hunt.TargetHuntSprite);
  ShowWeek();
  ShowProgress();
  ShowRewards();
}

void WeaklyChallengesController::ShowWeek() {
  constexpr float kTodaysScale = 1.35f;
  const MyHuntDatas& hunts = InGameEventsHandler::GetHuntData();
  for (int day = 0; day < hunts.HuntDataCount(); ++day) {
    GameObject& cell = *week->Child(day);
    const bool isToday = day == DayActiveID();
    const bool isDone = DailyHunt::WasPaidOn(day);
    GameObject& badge = *cell.Find("badge");
    badge.Get<Image>()->SetSprite(Concat(hunts.MyHuntData[day].PanelHuntSprite, isToday || isDone ? "" : "-locked"));
    badge.SetLocalScale(isToday ? kTodaysScale : 1);
    cell.Find("tick")->SetActive(isDone);
    // Hunt days are UTC days. The local weekday may be another one, so the present day is called "Today".
    Text& name = *cell.Find("name")->Get<Text>();
    name.SetStyle(isToday ? "heading/stress" : "hint");
    name.SetTerm(isToday ? "hunt.today" : Concat("hunt.day", day + 1));
  }
}

void WeaklyChallengesController::ShowProgress() {
  const int target = DailyHunt::TodaysTarget();
  const int shown = std::min(DailyHunt::Progress(), target);
  m_progreeFillerText->SetText(Concat(shown, "/", target));
  ProgressFillerImage->SetFill(DailyHunt::Share());

  const bool isReached = IsProgressReachToTargetReward();
  const bool isClaimed = isReached && DailyHunt::IsGiftCollected();
  m_claimButtonText->SetTerm(isClaimed ? "Claimed" : isReached ? "Claim" : "Play");
  m_claimReward->SetInteractable(!isClaimed);
  m_claimReward->Object().SetActive(!isClaimed);
  ClaimedButton->SetActive(isClaimed);
  if (isReached) EventComplete();
}

void WeaklyChallengesController::ShowRewards() {
  const std::vector<ItemAmountPair> rewards = DailyHunt::TodaysRewards();
  for (size_t i = 0; i < rewardSlots.size(); ++i) {
    rewardSlots[i]->Object().SetActive(i < rewards.size());
    if (i >= rewards.size()) continue;
    rewardSlots[i]->Init(RewardableItemCollection::Standard()->GetItemImage(rewards[i].itemType),
                         rewards[i].AmountDisplayString());
  }
}

void WeaklyChallengesController::ClaimButtonOnClick() {
  GamePopup* const frame = Object().GetAbove<GamePopup>();
  if (frame->IsClosing()) return;
  if (!IsProgressReachToTargetReward()) {
    frame->Close();
    LevelEnterPopup::OpenForNextLevel();
    return;
  }
  if (DailyHunt::IsGiftCollected()) return;
  DailyHunt::MarkGiftCollected();
  AudioManager::Play(UIAudioClipEnum::TaskComplete);
  for (const ItemAmountPair& reward : DailyHunt::TodaysRewards()) {
    CollectTargetEvent(1, reward);
    SidePanelPopUp::MoveItemInSidePanel(reward, m_rewardOrigin->Position());
    GameDelegates::Raise_OnGameEventWonFinish();
  }
  AddFirebaseEntryInTestDoc({}, DayActiveID());
  UpdateExclamationIcon();
}

void WeaklyChallengesController::ClickedOnClaimedButton() {
  ToastMessageController::Show("Already Claimed Reward! Come back next Day!");
}

void WeaklyChallengesController::LoadHuntHintOn_i_ButtonPress() {
  TempHintContainer =
      dynamic_cast<HintInfo*>(EventInfoButtonClickAction::ShowHint(DailyHunt::TodaysHunt().hintObject, _eventNameKey));
}

bool WeaklyChallengesController::CloseHintIfAny() {
  if (!TempHintContainer || !TempHintContainer->Object().IsActive()) return false;
  TempHintContainer->CloseHint();
  return true;
}

void WeaklyChallengesController::TestReset() {
  if (!DevToolsPort::Get().CanCheat()) return;
  DailyHunt::ResetDailyHuntProgress();
  DailyHunt::OnChanged.Raise();
  UpdateExclamationIcon();
}

void WeaklyChallengesController::UpdateExclamationIcon() { BridgeSignals::OnClaimChanged.Raise(AllEvents::Daily_Hunt); }

void WeaklyChallengesController::StartEvent() {
  if (EventReport::Guard{EventStartKey, EventReport::Guard::Week}.MarkSentIfDue()) EventReport::Start(WeeklyChallenge);
}

void WeaklyChallengesController::EventComplete() {
  if (EventReport::Guard{EventCompleteKey, EventReport::Guard::Week}.MarkSentIfDue())
    EventReport::Complete(WeeklyChallenge);
}

void WeaklyChallengesController::CollectTargetEvent(int target, const ItemAmountPair& reward) {
  EventReport::Target(WeeklyChallenge, target - 1, {reward});
}

void WeaklyChallengesController::AddFirebaseEntryInTestDoc(const std::vector<ItemAmountPair>& rewards, int dayIndex) {
  GameEventsDataCollect::AddEventRewardData(
      RewardsDataCollect::EventNameWeeklyChallenge, rewards,
      Concat("Weekly DayID_", dayIndex, "_date_", GameUtilities::GetDataEntryDateString(), " : "));
}
