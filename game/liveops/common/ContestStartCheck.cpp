#include "game/liveops/common/ContestStartCheck.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/schedule/WeekMonthlyEventTimer.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"

void ContestStartCheck::Describe(Description<ContestStartCheck>& type) {
  type.Base<MyEventsInitializer>().Inject(&ContestStartCheck::m_popupManager).Field("face", &ContestStartCheck::face);
}

void ContestStartCheck::OnCreated() {
  MyEventsInitializer::OnCreated();
  timeScript->OnEventFinishedCallBack.Add(this, &ContestStartCheck::UpdateButton);
}

void ContestStartCheck::OnPause(bool paused) {
  if (!paused && rankBadge) SetRankOnLevelScreen();
}

bool ContestStartCheck::IsRunning() const { return timeScript->IsEventActiveAndUnlocked(); }

void ContestStartCheck::StartThisEvent() {
  if (!CheckIsUnlockedAt()) return;
  UpdateButton();
  const auto takeBadge = [this](GameObject* badge) {
    if (!badge) return;
    rankBadge = badge;
    RankText = badge->GetFirstBelow<Text>();
    SetRankOnLevelScreen();
  };
  if (!rankBadge && !GetResourcePath().empty()) RunAlways(GenerateEventInScene(Object().Name(), {this, takeBadge}));
}

void ContestStartCheck::UpdateButton() {
  InitEventUIButton();
  SetRankOnLevelScreen();
  if (CanEnterAfterEnd()) {
    Object().SetActive(true);
    face->SetActive(true);
  }
  BridgeSignals::OnClaimChanged.Raise(timeScript->schedule.MyEventType);
}

void ContestStartCheck::ShowRank(std::string_view text) {
  if (!rankBadge) return;
  rankBadge->SetActive(IsRunning() && !text.empty());
  RankText->SetText(text);
}

void ContestStartCheck::UnlockedBtnClick() {
  if (!CheckIsUnlockedAt()) return SayLocked();
  if (CanEnterAfterEnd()) return ShowMainPopup();
  IsRunning() ? DataLoadResult(true) : SayFinished();
}

void ContestStartCheck::SayLocked() const {
  ToastMessageController::Show(Terms::Get("Event Unlock At Level", {timeScript->schedule.UnlockedAt}), false);
}

void ContestStartCheck::SayFinished() const {
  const EventDayData& schedule = timeScript->schedule;
  const bool isWeekly = schedule.timerType == TimerType::Weekly || schedule.timerType == TimerType::Specific;
  const char* const wait =
      isWeekly ? "has been finished, Please wait for next week" : "has been finished, Please wait for next month";
  ToastMessageController::Show(Terms::Get(wait, {Terms::Get(timeScript->EventName)}), false);
}
