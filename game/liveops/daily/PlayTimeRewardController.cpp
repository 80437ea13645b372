#include "game/liveops/daily/PlayTimeRewardController.h"

#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/time/Clock.h"
#include "engine/ui/Button.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Text.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/core/time/DurationText.h"
#include "game/core/time/GameTimeRecord.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/liveops/daily/DailyReturns.h"
#include "game/liveops/daily/PlayRewardClaimBox.h"
#include "game/liveops/daily/PlayTimeRewardDataManager.h"
#include "game/liveops/framework/bridge/InGameEventsHandler.h"
#include "game/liveops/framework/register/EventReset.h"
#include "game/services/analytics/events/ByteBrewGameEvents.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/helpers/HintShowManager.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(HintPlayTimeReward);
REGISTER(PlayTimeRewardController);

void PlayTimeRewardController::Describe(Description<PlayTimeRewardController>& type) {
  using Self = PlayTimeRewardController;
  type.Base<GamePopup>()
      .Field("m_timerText", &Self::m_timerText)
      .Field("m_nextMilestone", &Self::m_nextMilestone)
      .Field("m_bestStreak", &Self::m_bestStreak)
      .Field("m_rewardClaimBox", &Self::m_rewardClaimBox)
      .Field("m_infoButton", &Self::m_infoButton)
      .Field("timerObject", &Self::timerObject)
      .Field("bells", &Self::bells)
      .Field("scroll", &Self::scroll)
      .Call("CloseButtonClicked", &Self::CloseButtonClicked)
      .Call("InfoButtonClicked", &Self::InfoButtonClicked)
      .Call("InfoBtnClick", &Self::InfoBtnClick)
      .Call("ClaimClicked", &Self::ClaimClicked)
      .Call("AddTime", &Self::AddTime);
}

const TimeRewardPair& PlayTimeRewardController::Steps() {
  return PlayTimeRewardDataManager::Instance->GetPlayTimeRewardSO();
}

int PlayTimeRewardController::BoxCount() const {
  return std::min(int(m_rewardClaimBox.size()), Steps().RewardCounts());
}

void PlayTimeRewardController::OnPopupOpen() {
  if (!Instance) Instance = this;
  PayPendingRewards();
  // Store the length of this session first. It may be the longest one so far.
  PlaytimeRewards::SetPlayTimeDataOnGameClose(int(Clock::Unscaled()));
  const int best = MyDB::GetIntData(DBKeys::PlayTimeReward_BestTime);
  m_bestStreak->SetTerm("time.minutesAndSeconds", best / 60, best % 60);
  if (!std::exchange(IsEventStartKeyrTrigger, true)) DailyReturns::ReportStart(ByteBrewEventsHeader::PlayTime);
  LayOutBoxes();
  if (std::ranges::any_of(m_rewardClaimBox, [](const auto& box) { return box->IsClaimable(); })) RingBells();
  countdown = Run(CountDown());
}

void PlayTimeRewardController::PayPendingRewards() {
  const std::vector<int> owed = PlayTimeRewardDataManager::TakePending();
  DailyReturns::Rewards rewards;
  for (const int step : owed) EventReset::Add(rewards, Steps().GetItemAmountData(step));
  if (rewards.empty()) return;
  DailyReturns::ReportTarget(ByteBrewEventsHeader::PlayTime, 0, rewards);
  SidePanelPopUp::MoveItemInScreen(rewards, {}, kRewardTitle, true);
  DailyReturns::RecordGrant("PlayTimeReward", "PlayTime", int(owed.size()), rewards);
}

void PlayTimeRewardController::LayOutBoxes() {
  SetFirstTimerScroll = true;
  currentObject = 0;
  // The content server may have sent fewer steps than the window has boxes.
  for (int box = BoxCount(); box < int(m_rewardClaimBox.size()); ++box)
    m_rewardClaimBox[box]->Object().SetActive(false);
  for (int step = 0; step < BoxCount(); ++step) {
    PlayRewardClaimBox& box = *m_rewardClaimBox[step];
    box.Init(Steps().GetItemAmountData(step), Steps().DisplayTime(step));
    if (Steps().SecondsTo(step) > 0) {
      box.SetAsLocked();
    } else {
      const bool isPaid = InGameEventsHandler::Instance->PlaytimeReward.GetPlayTimeRewardClaimStatus(step);
      isPaid ? box.SetAsClaimed() : box.SetAsClaimable(step);
      ++currentObject;
    }
    if (!box.IsClaimed()) ScrollTo(step);
  }
  ShowNextStep();
}

void PlayTimeRewardController::ShowNextStep() {
  const bool isLeft = currentObject < BoxCount();
  timerObject->SetActive(isLeft);
  m_infoButton->SetActive(isLeft);
  if (!isLeft) return m_nextMilestone->SetTerm("None");
  m_nextMilestone->SetTerm("{0} mins", Steps().GetTime(currentObject));
  timerObject->SetParent(m_rewardClaimBox[currentObject]->timerObjectSpawnPlace.Get(), Keep::Local);
}

// Shows how much active play time is missing until the next reward. The countdown stops after 30 seconds without a
// touch, like the play time.
Routine PlayTimeRewardController::CountDown() {
  while (currentObject < BoxCount()) {
    const int left = Steps().SecondsTo(currentObject);
    if (left > 0) {
      m_timerText->SetPlain(DurationText::Left(TimeSpan::FromSeconds(left)));
      while (Steps().SecondsTo(currentObject) == left) co_await NextFrame();
      continue;
    }
    m_rewardClaimBox[currentObject]->SetAsClaimable(currentObject);
    ++currentObject;
    ShowNextStep();
    RingBells();
  }
  Log::Info("Last Reward Claimed cant show anymore");
}

void PlayTimeRewardController::RingBells() {
  constexpr float kDegrees = 8;
  constexpr int kSwings = 6;
  constexpr float kSwingSeconds = 0.1f;
  if (Tween::IsAnyRunning(bells)) return;
  const Tween ring = Tween::Sequence(bells).SetUnscaled();
  for (int swing = 0; swing < kSwings; ++swing)
    ring.Append(Tween::Turn(bells, swing % 2 == 0 ? kDegrees : -kDegrees, kSwingSeconds));
  ring.Append(Tween::Turn(bells, 0.f, kSwingSeconds));
  AudioManager::Play(UIAudioClipEnum::NewTaskAppearing);
}

void PlayTimeRewardController::ScrollTo(int box) {
  constexpr float kGlideSeconds = 0.1f;
  if (!std::exchange(SetFirstTimerScroll, false)) return;
  scroll->ScrollTo({scroll->Range().x * float(box) / float(BoxCount()), 0}, kGlideSeconds);
}

void PlayTimeRewardController::ClaimClicked() {
  SetFirstTimerScroll = true;
  for (int step = 0; step < BoxCount(); ++step) {
    if (!m_rewardClaimBox[step]->IsClaimed()) return ScrollTo(step + 2);
  }
}

void PlayTimeRewardController::CloseButtonClicked() {
  if (isCollectingReward || IsClosing()) return;
  DailyReturns::Rewards sum;
  int boxes = 0;
  for (const Ref<PlayRewardClaimBox>& box : m_rewardClaimBox) {
    if (!box->IsClaimable()) continue;
    box->OnClaimWithoutAnimation();
    ++boxes;
    EventReset::Add(sum, box->GetRewardInfo());
  }
  if (sum.empty()) return Close();
  isCollectingReward = true;
  DailyReturns::RecordGrant("PlayTimeReward", "PlayTime", boxes, sum);
  SidePanelPopUp::MoveItemInScreen(sum, {this, [this] { Close(); }}, kRewardTitle, true);
}

void PlayTimeRewardController::InfoButtonClicked() {
  for (int step = currentObject; step < Steps().RewardCounts(); ++step) {
    if (Steps().ItemRewardCount(step) > 1)
      return DailyReturns::ShowBubble(Steps().GetItemAmountData(step), *m_infoButton);
  }
}

void PlayTimeRewardController::InfoBtnClick() {
  if (HintShowManager* const hint = PopupManager->Show<HintShowManager>()) hint->Init(HintResourcePath);
}

void PlayTimeRewardController::AddTime() {
  constexpr int kAddedSeconds = 3000;
  if (DebugClass::IsDebuggablePlatform()) GameTimeRecord::TimeSinceStart += kAddedSeconds;
}
