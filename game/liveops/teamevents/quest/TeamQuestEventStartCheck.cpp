#include "game/liveops/teamevents/quest/TeamQuestEventStartCheck.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Terms.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/schedule/WeekMonthlyEventTimer.h"
#include "game/liveops/teamevents/TeamEventEntry.h"
#include "game/liveops/teamevents/quest/TeamQuestController.h"
#include "game/liveops/teamevents/quest/TeamQuestEvent.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/shell/popups/ProcessInputBlocker.h"
#include "game/shell/popups/ToastMessageController.h"

REGISTER(TeamQuestEventStartCheck);

void GameplayCollection::Collection::Describe(Description<Collection>& type) {
  type.Field("goalTarget", &Collection::goalTarget).Field("amount", &Collection::amount);
}

void TeamQuestEventStartCheck::Describe(Description<TeamQuestEventStartCheck>& type) {
  using Self = TeamQuestEventStartCheck;
  type.Base<MyEventsInitializer>()
      .Field("face", &Self::face)
      .Field("teamQuestExclaimation", &Self::teamQuestExclaimation)
      .Field("currentQuestImage", &Self::currentQuestImage)
      .Field("m_teamMemberRequired", &Self::m_teamMemberRequired)
      .Field("lastGameplayCollection", &Self::lastGameplayCollection);
}

void TeamQuestEventStartCheck::OnCreated() {
  instance = this;
  MyEventsInitializer::OnCreated();
  timeScript->OnEventFinishedCallBack.Add(this, [this] { RunAlways(LoadMatesAndUpdate()); });
}

bool TeamQuestEventStartCheck::IsEventAvailable() const { return TeamQuestEvent::Instance->IsEventUnlocked(); }

bool TeamQuestEventStartCheck::CanEnterAfterEnd() const {
  return TeamQuestEventConditions::CanShowEventAfterEventTime();
}

void TeamQuestEventStartCheck::StartThisEvent() {
  if (!CheckIsUnlockedAt() || !IsEventAvailable()) return;
  TeamQuestEvent::onCurrentQuestDataChanged.RemoveAll(this);
  TeamQuestEvent::onCurrentQuestDataChanged.Add(this, &TeamQuestEventStartCheck::OnCurrentQuestDataUpdate);
  InitEventUIButton();
  if (!TeamQuestEvent::Instance->IsEventRunning()) RunAlways(LoadMatesAndUpdate());
}

// Loads the team mates after the event's end. They may have reached a chest since the player last looked, and the
// button only stays if a reward waits.
Routine TeamQuestEventStartCheck::LoadMatesAndUpdate() {
  OnOffNotification();
  const TeamQuestEvent& event = *TeamQuestEvent::Instance;
  co_await TeamEventEntry::LoadQuietly(event.TeamId(), TeamQuestEvent::StoredMates(), event.EndOfRecord());
  const std::optional<TeamQuestPlayerPrefs>& record = TeamQuestEvent::Instance->teamQuestPlayerPrefs;
  if (!record || record->EventFinishedDate != 0 || !APIHandler::IsLoadedUsersAndTeams()) co_return;
  // Don't add the chests of another team that the player has joined since.
  if (record->currentTeamID == CurrentUser::User()->TeamID) TeamQuestController::Instance->UpdateChests();
}

void TeamQuestEventStartCheck::InitEventUIButton() {
  TeamQuestEvent::Instance->eventStartDateTime = timeScript->GetEventStartDateTime();
  TeamQuestEventConditions::OnDbKeysSet();
}

void TeamQuestEventStartCheck::OnCurrentQuestDataUpdate() {
  const TeamQuestEvent& event = *TeamQuestEvent::Instance;
  const TeamSingleQuestData* const quest = event.GetActiveTask();
  const bool hasGoal = quest && !quest->taskSingleQuestGoalDatas.empty();
  currentQuestImage->Object().Parent()->SetActive(hasGoal);
  if (hasGoal) {
    currentQuestImage->SetSprite(event.teamQuestData->QuestImage(quest->taskSingleQuestGoalDatas[0].taskTarget));
  }
  OnOffNotification();
}

void TeamQuestEventStartCheck::OnOffNotification() {
  const bool isPending = TeamQuestEventConditions::CanShowEventAfterEventTime();
  teamQuestExclaimation->SetActive(isPending);
  // The button's timer listens to this signal, and hides the button if there is nothing left to do.
  if (!isPending) return BridgeSignals::OnClaimChanged.Raise(AllEvents::Team_Quest);
  Object().SetActive(true);
  face->SetActive(true);
}

void TeamQuestEventStartCheck::UnlockedBtnClick() {
  if (!APIHandler::THIS) return;
  if (InternetChecker::IsInternetOff()) return ToastMessageController::Show("Please Check Your Internet Connection!");
  const EventDayData& schedule = timeScript->schedule;
  if (!CheckIsUnlockedAt()) {
    return ToastMessageController::Show(Terms::Get("Event Unlock At Level ", {schedule.UnlockedAt}), false);
  }
  const bool isRunning =
      timeScript->IsEventActiveAndUnlocked() && TeamQuestEventConditions::UnlockedAndActiveEventCondition();
  if (!isRunning && !TeamQuestEventConditions::CanShowEventAfterEventTime()) {
    const bool isWeekly = schedule.timerType == TimerType::Weekly;
    const char* const message = isWeekly ? Weekly_Event_Finished_Message : Monthly_Event_Finished_Message;
    return ToastMessageController::Show(Terms::Get(message, {Terms::Get(timeScript->EventName)}), false);
  }
  routine.Stop();
  routine = RunAlways(LoadAndOpen());
}

Routine TeamQuestEventStartCheck::LoadAndOpen() {
  if (!APIHandler::IsLoadedUsersAndTeams()) {
    ProcessInputBlocker::Instance->OpenProcessLoader();
    co_await APIHandler::THIS->LoadUserAndTeamsIfNotLoaded(false);
    ProcessInputBlocker::Instance->CloseProcessLoader();
  }
  DataLoadResult(true);
}

void TeamQuestEventStartCheck::DataLoadResult(bool isSuccess) {
  if (isSuccess) TeamQuestController::Instance->OnButtonClick_Play();
}

bool TeamQuestEventConditions::UnlockedAndActiveEventCondition() { return TeamQuestEvent::Instance->IsEventRunning(); }

bool TeamQuestEventConditions::CanShowEventAfterEventTime() {
  return TeamQuestEvent::Instance->IsAnyRewardCollectionPending();
}

bool TeamQuestEventConditions::UnlockedEventCondition() { return CanShowEventAfterEventTime(); }

const char* TeamQuestEventConditions::GetEventNameKey() { return DBKeys::TeamQuestEvent; }

void TeamQuestEventConditions::OnDbKeysSet() { TeamQuestEvent::Instance->InitializeBasicEvent(); }
