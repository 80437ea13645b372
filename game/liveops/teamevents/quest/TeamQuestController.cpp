#include "game/liveops/teamevents/quest/TeamQuestController.h"

#include "engine/device/System.h"
#include "engine/objects/Description.h"
#include "engine/ui/Terms.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/store/SPrefs.h"
#include "game/liveops/common/EventClaim.h"
#include "game/liveops/framework/clock/TimeCheck.h"
#include "game/liveops/framework/register/EventReset.h"
#include "game/liveops/teamevents/TeamEventEntry.h"
#include "game/liveops/teamevents/quest/TeamQuestEvent.h"
#include "game/liveops/teamevents/quest/TeamQuestEventStartCheck.h"
#include "game/liveops/teamevents/quest/screens/TeamQuestEventInfoPopUp.h"
#include "game/liveops/teamevents/quest/screens/TeamQuestMainPopUp.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/CurrentTeam.h"
#include "game/services/analytics/events/ByteBrewGameEvents.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/community/OwnTeam.h"

REGISTER(TeamQuestController);

namespace {

constexpr float kSecondsBeforeStandings = 0.2f;
constexpr float kSecondsAfterTeamLoad = 0.1f;
constexpr char kQuestRewardTitle[] = "Team Quest";

const std::vector<TeamQuestCheckPointRewardData>& QuestChests() {
  return TeamQuestEvent::Instance->teamQuestData->teamQuestCheckPointRewardDatas;
}

bool IsQuestChestPending(int index) {
  const TeamQuestEvent& event = *TeamQuestEvent::Instance;
  return event.IsRewardCollectionPending(event.teamQuestData->GetChestRewardIDOf(QuestChests().at(index)));
}

void ReportQuestChest(int index, const EventReport::Rewards& rewards) {
  TeamQuestController::CollectTargetEvent(index + 1, rewards);
  if (index + 1 == int(QuestChests().size())) TeamQuestController::CompletEvent();
}

void HideQuestMainPopUp() {
  if (TeamQuestMainPopUp::Instance) TeamQuestMainPopUp::Instance->HidePanel();
}

}  // namespace

void TeamQuestController::Describe(Description<TeamQuestController>& type) {
  type.Inject(&TeamQuestController::popupManager).Call("AddFakeData", &TeamQuestController::AddFakeData);
}

void TeamQuestController::OnCreated() {
  Instance = this;
  TeamQuestEvent::onRecalculateTeamQuestEventData.Add(
      this, [this] { Tween::After(this, kSecondsBeforeStandings, &TeamQuestController::Recalculate); });
}

bool TeamQuestController::CanShowPanel() {
  const std::string shown = SPrefs::GetString(LastPopUpShowdEventTimeKey);
  if (shown.empty()) return true;
  const TeamQuestEvent& event = *TeamQuestEvent::Instance;
  const std::optional<int64_t> ticks = KovrinExtensionsMethods::TryParseLong(shown);
  return event.IsActiveAndRunning() && ticks &&
         !GameUtilities::IsEqual(*ticks, event.teamQuestPlayerPrefs->EventStartDate);
}

void TeamQuestController::MarkPanelShown() {
  SPrefs::SetString(LastPopUpShowdEventTimeKey, Concat(TeamQuestEvent::Instance->teamQuestPlayerPrefs->EventStartDate));
}

void TeamQuestController::ClearKey() { SPrefs::SetString(LastPopUpShowdEventTimeKey, ""); }

void TeamQuestController::OnButtonClick_Play() {
  playRoutine.Stop();
  playRoutine = RunAlways(PlayButtonRoutine());
}

Routine TeamQuestController::PlayButtonRoutine() {
  if (!APIHandler::IsLoadedUsersAndTeams()) {
    co_await APIHandler::THIS->LoadUserAndTeamsIfNotLoaded(true);
    co_await Seconds(kSecondsAfterTeamLoad);
    UserManager::UpdatedUserIfRequire();
  }
  if (!OwnTeam::IsKnownElseSay()) co_return;
  TeamQuestEvent::Instance->InitializeBasicEvent();
  if (GameUtilities::IsLoggedIn()) {
    if (CurrentTeam::Team()->TeamID.empty() && OwnTeam::Find()) CurrentTeam::UpdateTeam();
    TeamQuestEvent::Instance->CheckForTeamChange();
  }
  CheckForEventPopUpShow();
}

void TeamQuestController::CheckForEventPopUpShow() {
  const TeamQuestEvent& event = *TeamQuestEvent::Instance;
  const TeamPtr team = GameUtilities::IsLoggedIn() ? OwnTeam::Find() : nullptr;
  if (team && event.teamQuestPlayerPrefs && event.teamQuestPlayerPrefs->currentTeamID == team->TeamID) {
    const int required = TeamQuestEventStartCheck::instance->TeamMemeberRequired();
    // Players keep the rewards that they have earned, even if the team has become too small to play on.
    if (team->Member < required && !event.IsAnyRewardCollectionPending()) {
      ToastMessageController::Show(Terms::Get(kTeamTooSmall, {required}), false);
      return TeamEventEntry::OpenTeams();
    }
    const bool isResult = event.currentTeamQuestEventState() == TeamQuestEventState::QUEST_RESULT;
    if ((isResult || event.IsActiveAndRunning()) && !CanShowPanel()) return OpenMainPopUp();
  }
  popupManager->Show<TeamQuestEventInfoPopUp>();
}

void TeamQuestController::OpenMainPopUp() {
  UpdateChests();
  popupManager->Show<TeamQuestMainPopUp>();
}

void TeamQuestController::UpdateChests() {
  InitializeTeamQuestEventCalculationData();
  TeamQuestEvent::Instance->UpdateChestRewardState(teamQuestEventCalculationData.totalStarsCollected);
}

void TeamQuestController::InitializeTeamQuestEventCalculationData() {
  TeamQuestEvent::Instance->StoreMates();
  teamQuestEventCalculationData = {*TeamQuestEvent::Instance, TeamQuestEvent::GetMembersList()};
}

void TeamQuestController::AddFakeData() {
  if (!System::IsDevelopmentBuild()) return;
  std::vector<UserPtr> members = teamQuestEventCalculationData.eventAllParticipants;
  members.insert(members.end(), fakeLBUserDetails.begin(), fakeLBUserDetails.end());
  teamQuestEventCalculationData = {*TeamQuestEvent::Instance, std::move(members)};
}

// While the board is open, players can claim a chest as soon as their own stars have opened it, and not only at their
// next visit.
void TeamQuestController::Recalculate() {
  popupManager->IsOpen<TeamQuestMainPopUp>() ? UpdateChests() : InitializeTeamQuestEventCalculationData();
}

const TeamQuestSinglQuestCalculationData& TeamQuestController::GetQuestCalculationDataOf(
    const TeamSingleQuestData& quest) const {
  const int index = TeamQuestEvent::Instance->teamQuestData->GetQuestIndex(quest);
  return teamQuestEventCalculationData.teamQuestSinglQuestCalculationDatas.at(index);
}

void TeamQuestController::OnClaimRewardBox(int index) {
  if (IsQuestChestPending(index)) return EventClaim::IfClockIsTrusted({this, [this, index] { PayChest(index); }});
  if (teamQuestEventCalculationData.GetTotalQuestsCompletedByMe() > 0) return;
  ToastMessageController::Show("You Must Contribute to the Tournament to claim this Reward !");
}

void TeamQuestController::PayChest(int index) {
  if (!IsQuestChestPending(index)) return;
  const EventClaim claim{.rewards = TeamQuestEvent::Instance->RewardsOfChest(index), .title = kQuestRewardTitle};
  ReportQuestChest(index, claim.rewards);
  const auto record = [index] {
    TeamQuestEvent::Instance->OnQuestChestDataClaim(index);
    HideQuestMainPopUp();
  };
  // The player may have been removed from the team while the reward was shown.
  const auto goOn = [this] {
    if (TeamEventEntry::HasTeam() || TeamQuestEvent::Instance->IsAnyRewardCollectionPending()) OpenMainPopUp();
  };
  claim.Pay(record, {this, goOn});
}

void TeamQuestController::CloseBtnTimeRewardCollect() {
  Recalculate();
  // While the device's clock is wrong, nothing can be claimed. Close the board all the same: the rewards wait.
  if (TimeCheck::IsTimeMismatchFound() || !TeamQuestEvent::Instance->IsAnyRewardCollectionPending()) {
    return HideQuestMainPopUp();
  }
  EventClaim::IfClockIsTrusted({this, &TeamQuestController::PayChestsAndClose});
}

void TeamQuestController::PayChestsAndClose() {
  EventClaim claim{.rewards = {}, .title = kQuestRewardTitle};
  for (int index = 0; index < int(QuestChests().size()); ++index) {
    if (!IsQuestChestPending(index)) continue;
    const std::vector<ItemAmountPair> share = TeamQuestEvent::Instance->RewardsOfChest(index);
    EventReset::Add(claim.rewards, share);
    ReportQuestChest(index, share);
  }
  if (claim.rewards.empty()) return HideQuestMainPopUp();
  const auto record = [] {
    for (int index = 0; index < int(QuestChests().size()); ++index) {
      if (IsQuestChestPending(index)) TeamQuestEvent::Instance->OnQuestChestDataClaim(index);
    }
  };
  claim.Pay(record, {this, [] { HideQuestMainPopUp(); }});
}

void TeamQuestController::StartEvent() {
  if (EventReport::Guard{EventStartKey, EventReport::Guard::Week}.MarkSentIfDue()) {
    EventReport::Start(ByteBrewEventsHeader::TeamQuest);
  }
}

void TeamQuestController::CompletEvent() {
  if (EventReport::Guard{EventCompleteKey, EventReport::Guard::DayOfYear}.MarkSentIfDue()) {
    EventReport::Complete(ByteBrewEventsHeader::TeamQuest);
  }
}

void TeamQuestController::CollectTargetEvent(int Target, const EventReport::Rewards& rewards) {
  EventReport::Target(ByteBrewEventsHeader::TeamQuest, Concat("TargetChest_", Target), rewards);
}

void TeamQuestController::SingleCollectTargetEvent(int Target, const ItemAmountPair& rewards) {
  EventReport::Target(ByteBrewEventsHeader::TeamQuest, Concat("TargetQuest_", Target), {rewards});
}
