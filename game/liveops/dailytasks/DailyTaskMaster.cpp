#include "game/liveops/dailytasks/DailyTaskMaster.h"

#include <algorithm>
#include <cmath>

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/objects/Template.h"
#include "engine/time/Clock.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/DurationText.h"
#include "game/core/time/GlobalTimerScript.h"
#include "game/hud/panels/HudHideShowController.h"
#include "game/level/offers/NotEnoughCoinPopUp.h"
#include "game/liveops/dailytasks/AchivementButtonTemplate.h"
#include "game/liveops/dailytasks/DailyTaskDraw.h"
#include "game/liveops/dailytasks/IncreaseDailyTaskProgress.h"
#include "game/liveops/feed/NewsFeedEventBtnState.h"
#include "game/liveops/feed/NewsFeedPopupController.h"
#include "game/liveops/framework/bridge/UserPanelNotifications.h"
#include "game/ports/ServerClockPort.h"
#include "game/services/accounts/cloudsave/IFirebaseDataSave.h"
#include "game/services/monetisation/ads/BannerAdDisplay.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(DailyTaskMaster);

namespace {

constexpr float kBetweenRowsSeconds = 0.1f;
constexpr float kBeforeCoinsPanelSeconds = 0.2f;

}  // namespace

void DailyTaskMaster::Describe(Description<DailyTaskMaster>& type) {
  type.Base<GamePopup>()
      .Inject(&DailyTaskMaster::FirebaseData)
      .Field("rowTemplate", &DailyTaskMaster::rowTemplate)
      .Field("ParentHolder", &DailyTaskMaster::ParentHolder)
      .Field("LockBtn", &DailyTaskMaster::LockBtn)
      .Field("lockText", &DailyTaskMaster::lockText)
      .Field("moreToCome", &DailyTaskMaster::moreToCome)
      .Field("TimerText", &DailyTaskMaster::TimerText)
      .Field("bannerAdDisplay", &DailyTaskMaster::bannerAdDisplay)
      .Field("TestType", &DailyTaskMaster::TestType)
      .Call("Test", &DailyTaskMaster::Test);
}

bool DailyTaskMaster::IsDailyTaskAvailable() {
  return SPrefs::GetInt(DBKeys::Level) >= IncreaseDailyTaskProgress::UnlocketLevel;
}

bool DailyTaskMaster::NotOpenedOnce() { return SPrefs::GetInt(DBKeys::DailyTaskJustUnlocked) == 0; }

bool DailyTaskMaster::CheckNewsFeedClaim() { return IsDailyTaskAvailable() && DailyTaskDraw::TodaysTasks().empty(); }

bool DailyTaskMaster::CheckIsActive() const { return !LockBtn->IsActive(); }

bool DailyTaskMaster::IsAllTaskCompleted() const {
  return std::ranges::all_of(Rows(), &AchivementButtonTemplate::IsClaimed);
}

bool DailyTaskMaster::IsAnyRewardClaimable() const {
  return std::ranges::any_of(Rows(), &AchivementButtonTemplate::CanBeClaimed);
}

void DailyTaskMaster::CheckForAnyClaimReadyOrNot() const {
  if (IsAnyRewardClaimable()) Log::Info("ClaimAvailable");
}

void DailyTaskMaster::OnPopupOpen() {
  OpenDailyTaskPanel();
  if (std::exchange(isFirstTimeShowAds, true)) bannerAdDisplay->SetEnabled(true);
  if (NotOpenedOnce()) {
    SPrefs::SetInt(DBKeys::DailyTaskJustUnlocked, 1);
    WriteInServer();
  }
  StartCheck();
  UpdateNewsFeedBtnState();
  // The clock was corrected. Wait a frame, until the tasks of the right day are back in the store.
  ServerClockPort::OnLeap.RemoveAll(this);
  ServerClockPort::OnLeap.Add(this, [this](const ClockLeap&) {
    Tween::After(this, 0, [this] {
      if (IsPanelActive) StartCheck();
    });
  });
}

void DailyTaskMaster::UpdateNewsFeedBtnState() {
  const Ref<NewsFeedPopupController> feed = NewsFeedPopupController::instance;
  NewsFeedEventBtnState* const entry = feed ? feed->GetBtnScript(AllEvents::Daily_Quest) : nullptr;
  if (!entry || !IsDailyTaskAvailable()) return;
  entry->checkEventClaim = CheckNewsFeedClaim;
}

void DailyTaskMaster::WriteInServer() {
  if (!FirebaseData->CanWriteToServer()) return;
  const auto report = [](bool written) {
    if (written) DebugClass::DebugMessageWithColor("WriteOtherIntDataToServer", "green");
  };
  FirebaseData->WriteOtherIntDataToServer({this, report});
}

void DailyTaskMaster::Test() {
  if (!DebugClass::IsDebuggablePlatform()) return;
  constexpr int kTestProgress = 5;
  IncreaseDailyTaskProgress::DailyTaskProgress(TestType, kTestProgress);
}

void DailyTaskMaster::StartCheck() {
  SetCountdown();
  LockBtn->SetActive(!IsDailyTaskAvailable());
  if (!CheckIsActive()) return lockText->SetTerm("dailyTask.locked", IncreaseDailyTaskProgress::UnlocketLevel);
  DailyTaskDraw::CheckForTodaysTasks();
  DailyTaskDraw::Activate();
  for (GameObject* const row : ParentHolder->Children()) row->Destroy();
  const std::vector<const DailyTaskTemplate*> tasks = DailyTaskDraw::TodaysTasks();
  for (int place = 0; place < int(tasks.size()); ++place)
    AddRow(*tasks[place], place, kBetweenRowsSeconds * float(place + 1));
  moreToCome->SetActive(int(tasks.size()) < DailyTaskDraw::kSlots);
  CheckForAnyClaimReadyOrNot();
}

void DailyTaskMaster::AddRow(const DailyTaskTemplate& task, int place, float delay) {
  AchivementButtonTemplate& row = *rowTemplate->Spawn<AchivementButtonTemplate>(ParentHolder);
  row.Object().SetSibling(place);
  row.Show(task, DailyTaskDraw::SlotOf(task), *this);
  row.RefreshAnimationIn(delay);
}

std::vector<AchivementButtonTemplate*> DailyTaskMaster::Rows() const {
  return ParentHolder->GetBelow<AchivementButtonTemplate>();
}

void DailyTaskMaster::RefreshTask(AchivementButtonTemplate& row) {
  row.Retire();
  DailyTaskDraw::Replace(row.Slot());
  CheckForClaimReadyInStart();
}

void DailyTaskMaster::CheckForClaimReadyInStart() {
  for (AchivementButtonTemplate* const row : Rows()) row->InitTask();
}

void DailyTaskMaster::ShowSuccessor(AchivementButtonTemplate& row) {
  const auto change = [this, old = &row] {
    const std::vector<const DailyTaskTemplate*> tasks = DailyTaskDraw::TodaysTasks();
    const auto successor =
        std::ranges::find(tasks, old->Slot(), [](const auto* task) { return DailyTaskDraw::SlotOf(*task); });
    // The player has closed the board meanwhile. It makes all rows again when it opens.
    if (!IsPanelActive) return;
    if (successor == tasks.end()) return RestartCountdown();
    old->Object().Destroy();
    AddRow(**successor, int(successor - tasks.begin()), 0);
    AudioManager::Play(UIAudioClipEnum::NewTaskAppearing);
  };
  row.RefreshAnimation({&row, change});
}

void DailyTaskMaster::OpenNotEnoughCoinsPanel() {
  Tween::After(this, kBeforeCoinsPanelSeconds, [this] {
    if (IsPanelActive) PopupManager->Show<NotEnoughCoinPopUp>();
  }).SetUnscaled();
}

void DailyTaskMaster::ClaimCompletedRows() {
  for (AchivementButtonTemplate* const row : Rows()) row->ClaimMe();
}

void DailyTaskMaster::CloseDailyTaskPanel() { GamePopup::OnCloseButtonClick(); }

void DailyTaskMaster::OnClose() {
  GamePopup::OnClose();
  IsPanelActive = false;
  // The scene is being unloaded, so pay nothing. Completed tasks can still be claimed later.
  if (IsDestroying) return;
  HudHideShowController::Show.Raise(true);
  CheckForAnyClaimReadyOrNot();
  ClaimCompletedRows();
  UserPanelNotifications::NewNotificationAdded(UserPanelButtonKind::DailyQuest, 0);
}

void DailyTaskMaster::SetCountdown() {
  const DateTime now = GameUtilities::Now();
  Mytime = float((59 - now.Minute()) * 60 + 60 - now.Second());
  HoursCounter = float(23 - now.Hour());
  ShowCountdown();
}

void DailyTaskMaster::ShowCountdown() {
  const TimeParts left = GlobalTimerScript::GetTimer24();
  TimerText->SetTerm("dailyTask.next", left.hours > 0 ? Terms::Get("{0}h {1:00}m", {left.hours, left.minutes})
                                                      : DurationText::Left(left.Span()));
}

void DailyTaskMaster::RestartCountdown() {
  if (!CheckNewsFeedClaim()) return SetCountdown();
  // Midnight has passed while the board was open. Pay the completed tasks that it still shows before it draws new ones.
  ClaimCompletedRows();
  StartCheck();
}

void DailyTaskMaster::OnUpdate() {
  if (!IsPanelActive) return;
  Mytime -= Clock::UnscaledDelta();
  if (Mytime <= 0) return RestartCountdown();
  ShowCountdown();
}

// At 0, the next frame sets the countdown by the clock again.
void DailyTaskMaster::OnPause(bool /*paused*/) { Mytime = 0; }

void DailyTaskMaster::OnDisabled() { SPrefs::SetFloat("DailyTaskHoursCounter", HoursCounter); }
