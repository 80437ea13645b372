/*
 * Runs the quest board, with the team's name, stars and chests at the top and two tabs below, one
 * for quests and one for members. ShowPanel refreshes the standings in TeamQuestController, draws
 * everything from them, and then plays new progress or scrolls to the player's quest. The notes
 * are created once, in the order of the event's quests, and are redrawn after that. Looking up a
 * note by its index depends on this order.
 */
#include "game/liveops/teamevents/quest/screens/TeamQuestMainPopUp.h"

#include "engine/device/System.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "engine/ui/ToggleGroup.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/hud/rewards/bubble/CommonPanelHandler.h"
#include "game/hud/rewards/bubble/RewardInfoPopUp.h"
#include "game/liveops/teamevents/quest/TeamQuestController.h"
#include "game/liveops/teamevents/quest/screens/SingleTeamQuestInfoUI.h"
#include "game/liveops/teamevents/quest/screens/TeamQuestAnimations.h"
#include "game/liveops/teamevents/quest/screens/TeamQuestMemberList.h"
#include "game/liveops/teamevents/quest/screens/TeamQuestRewardChestUI.h"
#include "game/services/accounts/players/AllUsersListener.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/TeamModuleScriptable.h"
#include "game/social/community/OwnTeam.h"

REGISTER(TeamQuestMainPopUp);

namespace {

constexpr double kSecondsBeforeNotesRefresh = 0.5;
constexpr double kSecondsBetweenNotes = 0.05;

const TeamQuestData& ShownQuestData() { return *TeamQuestEvent::Instance->teamQuestData; }

}  // namespace

void TeamQuestMainPopUp::Describe(Description<TeamQuestMainPopUp>& type) {
  using Self = TeamQuestMainPopUp;
  type.Base<EventPopup>()
      .Field("tabs", &Self::tabs)
      .Field("tasksScrollView", &Self::tasksScrollView)
      .Field("teamMembersScrollView", &Self::teamMembersScrollView)
      .Field("teamQuestInfoTemplate", &Self::teamQuestInfoTemplate)
      .Field("progressFillImage", &Self::progressFillImage)
      .Field("totalScoreText", &Self::totalScoreText)
      .Field("teamQuestRewardChestUIs", &Self::teamQuestRewardChestUIs)
      .Field("mainPlayerTeamName", &Self::mainPlayerTeamName)
      .Field("mainPlayerTeamIcon", &Self::mainPlayerTeamIcon)
      .Field("teamQuestMainPopUpUIAnimation", &Self::teamQuestMainPopUpUIAnimation)
      .Field("fanfare", &Self::fanfare)
      .Field("teamQuestTestView", &Self::teamQuestTestView)
      .Call("OnTab", &Self::OnTab)
      .Call("ShowChestRewardClaimAnimationAtIndex", &Self::ShowChestRewardClaimAnimationAtIndex)
      .Call("ShowChestRewardDataOfIndex", &Self::ShowChestRewardDataOfIndex);
}

void TeamQuestMainPopUp::OnCreated() {
  // Lets other popups reach the board, for example to refresh its notes after a quest is chosen.
  Instance = this;
  if (System::IsDevelopmentBuild()) GameObject::Spawn(teamQuestTestView, &Object());
}

// Closes the board when the player is removed from the team, because players without a team have no quests.
void TeamQuestMainPopUp::OnEnabled() {
  AllUsersListener::onRemoveCurrentTeam.AddWhileEnabled(this, &TeamQuestMainPopUp::HidePanel);
}

void TeamQuestMainPopUp::OnPopupOpen() {
  EventPopup::OnPopupOpen();
  if (TeamQuestController::Instance) ShowPanel();
}

void TeamQuestMainPopUp::ShowPanel() {
  // SetUI and the list of members read these standings, so they are refreshed before anything is
  // drawn.
  TeamQuestController::Instance->InitializeTeamQuestEventCalculationData();
  SetUI();
  // On the first opening this creates the notes, so it has to come before the lookup of the
  // player's note below.
  EnableTasksScrollView();
  fanfare->SetActive(TeamQuestEvent::Instance->currentTeamQuestEventState() == TeamQuestEventState::QUEST_RESULT);
  const std::optional<TeamQuestProgressAnimationData> step = TeamQuestEvent::Instance->OnProgressAnimationFetched();
  const Ref<SingleTeamQuestInfoUI> own = GetSingleQuestUIOfIndex(TeamQuestEvent::Instance->GetActiveTaskID());
  // There is no note to animate if the player has no active quest.
  if (!own) return;
  // The progress animation scrolls and claims by itself, so ShowOwnNote is needed only without a
  // new step.
  if (step) return teamQuestMainPopUpUIAnimation->OnPlayProgressAnimation(*step);
  teamQuestMainPopUpUIAnimation->ShowOwnNote(own);
}

void TeamQuestMainPopUp::OnCloseButtonClick() {
  if (IsClosing()) return;
  // The controller handles the closing if there is one. Otherwise the board closes directly.
  TeamQuestController::Instance ? TeamQuestController::Instance->CloseBtnTimeRewardCollect() : HidePanel();
}

void TeamQuestMainPopUp::HidePanel() {
  if (IsClosing()) return;
  TeamQuestEvent::Instance->OnCheckForEventOver();
  Close();
}

void TeamQuestMainPopUp::SetUI() {
  // If no team is found, the name and icon stay as they are.
  if (const TeamPtr team = OwnTeam::Find()) {
    mainPlayerTeamName->SetPlain(team->TeamName);
    mainPlayerTeamIcon->SetSprite(APIHandler::THIS->teamModuleScriptable->GetTeamIcon(team->TeamIcon));
  }
  const int totalScore = TeamQuestController::Instance->teamQuestEventCalculationData.totalStarsCollected;
  totalScoreText->SetText(KovrinExtensionsMethods::ToFormat(totalScore));
  // This has to run before FillOf, which reads the target scores that are set on the chests here.
  SetChestStates(totalScore);
  progressFillImage->SetFill(FillOf(totalScore));
}

void TeamQuestMainPopUp::SetChestStates(int totalScore) {
  using enum TeamQuestRewardChestUI::State;
  const TeamQuestEvent& event = *TeamQuestEvent::Instance;
  for (size_t i = 0; i < teamQuestRewardChestUIs.size(); ++i) {
    // The event's data needs a checkpoint for each chest on the board, in the same order.
    const TeamQuestCheckPointRewardData& chest = ShownQuestData().teamQuestCheckPointRewardDatas.at(i);
    const std::string id = ShownQuestData().GetChestRewardIDOf(chest);
    // Both are needed: enough stars, and a reward that still waits. A chest at 30 stays in
    // progress with 29 stars.
    const bool waits = totalScore >= chest.goalToReach && event.IsRewardCollectionPending(id);
    teamQuestRewardChestUIs[i]->SetTargetScore(chest.goalToReach);
    // A collected chest stays claimed, whatever the total is.
    teamQuestRewardChestUIs[i]->SetState(event.IsRewardCollected(id) ? Claimed : waits ? Claim : InProgress);
  }
}

// The chests split the bar into sections, and each section fills evenly between its two scores.
// With chests at 10 and 30 stars and fills of 0.25 and 0.75, 20 stars are halfway through the
// second section, which gives 0.5. The chests have to be in rising order of score.
float TeamQuestMainPopUp::FillOf(int stars) const {
  float fill = 0;
  int score = 0;
  for (const Ref<TeamQuestRewardChestUI>& chest : teamQuestRewardChestUIs) {
    if (stars < chest->targetScore) {
      // All earlier chests have been reached, so `stars` is at least `score` and less than the
      // target. The divisor is therefore above zero, even if two chests share a score.
      return Lerp(fill, chest->targetFillAmount, float(stars - score) / float(chest->targetScore - score));
    }
    fill = chest->targetFillAmount;
    score = chest->targetScore;
  }
  // Stars beyond the last chest don't move the bar any further.
  return fill;
}

void TeamQuestMainPopUp::OnTab(int index) {
  if (!TeamQuestController::Instance) return;
  index == 0 ? EnableTasksScrollView() : EnableTeamMembersScrollView();
}

void TeamQuestMainPopUp::EnableTasksScrollView() {
  // ShowPanel comes here without a tap on the tab, so the tab has to be set to match.
  tabs->SetQuietly(0);
  teamMembersScrollView->Object().SetActive(false);
  tasksScrollView->Object().SetActive(true);
  // Does nothing on the first call, when there are no notes yet. Those are set up with their
  // quests below.
  for (const Ref<SingleTeamQuestInfoUI>& note : generatedTeamQuestInfoObjects) note->SetUI();
  if (generatedTeamQuestInfoObjects.empty()) {
    for (const TeamSingleQuestData& quest : ShownQuestData().teamSingleQuestDatas) {
      GameObject& note = teamQuestInfoTemplate->Spawn(&tasksScrollView->Content()->Object());
      // A note's position in this list equals its quest's index in the event's data.
      // GetSingleQuestUIOfIndex relies on this, and so does the scrolling to a note.
      generatedTeamQuestInfoObjects.push_back(note.Get<SingleTeamQuestInfoUI>());
      generatedTeamQuestInfoObjects.back()->InitializeSingleTeamQuestData(quest);
      note.SetName(ShownQuestData().GetQuestIDOf(quest));
    }
  }
  // Goes back to the top. When the board opens, the animation then scrolls on to the player's
  // quest from there.
  tasksScrollView->ScrollTo({});
}

void TeamQuestMainPopUp::EnableTeamMembersScrollView() {
  tasksScrollView->Object().SetActive(false);
  teamMembersScrollView->Object().SetActive(true);
  teamMembersScrollView->Show(TeamQuestController::Instance->teamQuestEventCalculationData);
}

// Redraws the notes and the header. SetUI reads the standings as they are, so new numbers appear
// only if the standings were refreshed before.
void TeamQuestMainPopUp::UpdateView() {
  for (const Ref<SingleTeamQuestInfoUI>& note : generatedTeamQuestInfoObjects) note->SetUI();
  SetUI();
}

void TeamQuestMainPopUp::OnEachSingleQuestUIRefresh() { Run(RefreshNotes()); }

Routine TeamQuestMainPopUp::RefreshNotes() {
  co_await UnscaledSeconds(kSecondsBeforeNotesRefresh);
  // The loop keeps its place in the list during the waits. That works because
  // EnableTasksScrollView adds notes only while the list is empty, and with an empty list this
  // loop ends at once.
  for (const Ref<SingleTeamQuestInfoUI>& note : generatedTeamQuestInfoObjects) {
    note->SetUI();
    co_await UnscaledSeconds(kSecondsBetweenNotes);
  }
}

// Gives null for an index outside the list, also before the notes exist, so callers have to check.
SingleTeamQuestInfoUI* TeamQuestMainPopUp::GetSingleQuestUIOfIndex(int index) const {
  const bool exists = index >= 0 && index < int(generatedTeamQuestInfoObjects.size());
  return exists ? generatedTeamQuestInfoObjects[index].Get() : nullptr;
}

SingleTeamQuestInfoUI* TeamQuestMainPopUp::GetSingleQuestUIOfIndex(std::string_view taskId) const {
  const TeamSingleQuestData* const quest = ShownQuestData().GetQuestOf(taskId);
  // An ID that matches no quest gives null, as when the player has no active quest.
  return quest ? GetSingleQuestUIOfIndex(ShownQuestData().GetQuestIndex(*quest)) : nullptr;
}

void TeamQuestMainPopUp::ShowChestRewardClaimAnimationAtIndex(int index) {
  if (!IsClosing()) TeamQuestController::Instance->OnClaimRewardBox(index);
}

void TeamQuestMainPopUp::ShowChestRewardDataOfIndex(int index) {
  if (!CommonPanelHandler::instance) return;
  // The same index picks the chest's data and its place on the board, so the bubble opens at the
  // chest that was tapped.
  const TeamQuestCheckPointRewardData& chest = ShownQuestData().teamQuestCheckPointRewardDatas.at(index);
  CommonPanelHandler::instance->MessageRewardInfoPopup->OnShowPopUpInformation(
      Terms::Get(StarMessage, {chest.goalToReach}), chest.RewardsOfChest(), &teamQuestRewardChestUIs[index]->Object(),
      InfoPopUpLayoutType::HORIZONTAL);
}
