/*
 * Fills in the details of one quest and lets the player choose it, switch to it or leave it.
 * ShowPanel has to come first: it stores the quest that the buttons act on and refreshes the
 * team's standings, from which the places and progress bars are drawn. Choosing and leaving both
 * go through TeamQuestEvent, then close the popup and have the board redraw its notes.
 */
#include "game/liveops/teamevents/quest/screens/TeamQuestEventQuestInfoPopUp.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/liveops/teamevents/quest/TeamQuestController.h"
#include "game/liveops/teamevents/quest/TeamQuestEvent.h"
#include "game/liveops/teamevents/quest/screens/EventTargetView.h"
#include "game/liveops/teamevents/quest/screens/TeamQuestMainPopUp.h"
#include "game/liveops/teamevents/quest/screens/TeamQuestProgressView.h"
#include "game/services/accounts/players/AllUsersListener.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/shell/screens/messages/ConfirmationPopUp.h"

REGISTER(TeamQuestEventQuestInfoPopUp);

void TeamQuestEventQuestInfoPopUp::Place::Describe(Description<Place>& type) {
  type.Field("background", &Place::background).Field("name", &Place::name);
}

void TeamQuestEventQuestInfoPopUp::Describe(Description<TeamQuestEventQuestInfoPopUp>& type) {
  using Self = TeamQuestEventQuestInfoPopUp;
  type.Base<GamePopup>()
      .Field("selectTaskButton", &Self::selectTaskButton)
      .Field("leaveTaskButton", &Self::leaveTaskButton)
      .Field("selectButtonText", &Self::selectButtonText)
      .Field("myPlace", &Self::myPlace)
      .Field("otherPlaces", &Self::otherPlaces)
      .Field("questProgressViews", &Self::questProgressViews)
      .Field("questCompletedBgSprite", &Self::questCompletedBgSprite)
      .Field("questRunningBgSprite", &Self::questRunningBgSprite)
      .Field("eventTargetView", &Self::eventTargetView)
      .Field("eventQuestInfoText", &Self::eventQuestInfoText)
      .Field("starParent", &Self::starParent)
      .Field("starsText", &Self::starsText)
      .Field("rewardInfoParent", &Self::rewardInfoParent)
      .Field("rewardCountText", &Self::rewardCountText)
      .Field("tickParent", &Self::tickParent)
      .Call("OnButtonClick_SelectTask", &Self::OnButtonClick_SelectTask)
      .Call("OnButtonClick_LevelTask", &Self::OnButtonClick_LevelTask);
}

void TeamQuestEventQuestInfoPopUp::OnEnabled() {
  // A player without a team can't take or leave a quest, so the popup doesn't stay open.
  AllUsersListener::onRemoveCurrentTeam.AddWhileEnabled(this, [this] { Close(); });
}

void TeamQuestEventQuestInfoPopUp::ShowPanel(const TeamSingleQuestData& quest) {
  // Only the address is kept, so the quest has to outlive its use here. The buttons read it long
  // after this call.
  teamSingleQuestData = &quest;
  // A team mate may have taken the last place since the board was drawn.
  TeamQuestController::Instance->InitializeTeamQuestEventCalculationData();
  // Looked up after the refresh above, so that it shows the places as they are now.
  const TeamQuestSinglQuestCalculationData& places = TeamQuestController::Instance->GetQuestCalculationDataOf(quest);
  eventTargetView->SetUI(TeamQuestUtilities::GetEventTargetData(quest));
  eventQuestInfoText->SetText(quest.InfoString());
  starsText->SetText(Concat(quest.starRewardOfQuest));
  rewardCountText->SetText(quest.questReward.AmountDisplayString());
  // This has to run before the other members are seated, because it decides whether the player's
  // own place is in use.
  SetProgressView(places);
  SetCompletedQuestUsersInformation(places);
}

void TeamQuestEventQuestInfoPopUp::SetProgressView(const TeamQuestSinglQuestCalculationData& places) {
  const TeamQuestEvent& event = *TeamQuestEvent::Instance;
  const TeamQuestEventCalculationData& standings = TeamQuestController::Instance->teamQuestEventCalculationData;
  const UserPtr player = CurrentUser::User();
  const bool isDone = standings.IsQuestCompletedByMe(places.questID);
  // Done wins over running, so a quest counted as both is drawn as done.
  const bool isRunning = !isDone && standings.IsQuestRunningByMe(places.questID);
  const bool isFree = places.CanTakeQuest() && teamSingleQuestData->CanBeFinished();
  // Shut means that the player can do nothing more here. A quest the player is running is not shut
  // even if all its places are taken. A quest the player has finished is shut even if places are
  // free.
  const bool isShut = !isRunning && (isDone || !isFree);

  // The player's active quest isn't shut either, so it needs its own check to hide the button.
  selectTaskButton->SetActive(event.IsActiveAndRunning() && !isShut && event.GetActiveTaskID() != places.questID);
  selectButtonText->SetTerm(event.DoIHaveAnyActiveTask() ? "Switch" : "Choose");
  leaveTaskButton->SetActive(isRunning && event.IsActiveAndRunning());
  tickParent->SetActive(isShut);
  // This is not the opposite of `isShut`. If the player is done and the quest still counts as
  // free, the stars stay beside the tick while the reward is hidden.
  starParent->SetActive(isRunning || isFree);
  rewardInfoParent->SetActive(!isShut);
  // A null name leaves the place empty. SetCompletedQuestUsersInformation may then give it to
  // another member.
  ShowHolder(myPlace, isRunning || isDone ? &player->DisplayName : nullptr, isDone);

  const std::vector<TaskSingleQuestGoalData>& goals = teamSingleQuestData->taskSingleQuestGoalDatas;
  for (size_t i = 0; i < questProgressViews.size(); ++i) {
    // The popup may have more bars than the quest has goals. With three bars and one goal, the
    // second and third are hidden.
    const bool isShown = (isRunning || isDone) && i < goals.size();
    questProgressViews[i]->Object().SetActive(isShown);
    if (!isShown) continue;
    const int required = goals[i].requiredAmount;
    // A finished quest shows a full bar, such as 10 of 10, without asking the event for a score.
    questProgressViews[i]->InitializeProgressView(required, isDone ? required : event.GetGoalScore(places.questID, i));
  }
}

void TeamQuestEventQuestInfoPopUp::SetCompletedQuestUsersInformation(const TeamQuestSinglQuestCalculationData& places) {
  const TeamQuestEventCalculationData& standings = TeamQuestController::Instance->teamQuestEventCalculationData;
  std::vector<Place> shown;
  for (const Place& place : otherPlaces) {
    // One place is left out because `myPlace` stands for it. For a quest with 4 places, the first
    // 3 of `otherPlaces` are shown and the rest are hidden.
    const bool exists = int(shown.size()) < places.totalQuestsNumber - 1;
    place.background->Object().SetActive(exists);
    // Clears the name that an earlier quest may have left here.
    ShowHolder(place, nullptr, false);
    if (exists) shown.push_back(place);
  }
  // The first place is kept for the player. If the other members have taken all places, the last of them is shown
  // there.
  if (!myPlace.name->Object().Parent()->IsActive()) shown.push_back(myPlace);

  // Both calls of `seat` share this counter, so running members continue where the finished ones
  // end. With two finished and one running, the running member gets the third place.
  size_t next = 0;
  const auto seat = [&](const std::vector<std::string>& ids, bool isFinished) {
    for (const std::string& id : ids) {
      // The player is skipped because SetProgressView has already filled `myPlace`. Once the
      // places run out, further members are left out.
      if (id == CurrentUser::User()->ID || next == shown.size()) continue;
      ShowHolder(shown[next++], &standings.GetUserData(id)->DisplayName, isFinished);
    }
  };
  // Finished members are seated first, so if places run short, it is the running ones who are left
  // out.
  seat(places.completedQuestByParticipants, true);
  seat(places.runningQuestByParticipants, false);
}

void TeamQuestEventQuestInfoPopUp::ShowHolder(const Place& place, const std::string* name, bool isFinished) const {
  // A free place gets the running background, so a finished one doesn't stay behind from an
  // earlier quest.
  place.background->SetSprite(isFinished ? questCompletedBgSprite : questRunningBgSprite);
  place.name->Object().Parent()->SetActive(name != nullptr);
  if (name) place.name->SetPlain(*name);
}

void TeamQuestEventQuestInfoPopUp::OnButtonClick_SelectTask() {
  if (IsClosing() || !teamSingleQuestData) return;
  // With no active quest there is no progress to lose, so no question is asked.
  if (!TeamQuestEvent::Instance->DoIHaveAnyActiveTask()) return OnChooseSelectedTask();
  ConfirmationPopUp::Ask(Terms::Get("Do you want to switch Quest?\nCurrent Progress will be lost !"),
                         {this, &TeamQuestEventQuestInfoPopUp::OnChooseSelectedTask});
}

void TeamQuestEventQuestInfoPopUp::OnButtonClick_LevelTask() {
  // Compares addresses, not contents. This works because the board hands on quests from the
  // event's own data, so a copy of a quest wouldn't match.
  if (IsClosing() || !teamSingleQuestData || TeamQuestEvent::Instance->GetActiveTask() != teamSingleQuestData) return;
  ConfirmationPopUp::Ask(Terms::Get("Do you want to Leave Quest?\nCurrent Progress will be lost !"),
                         {this, &TeamQuestEventQuestInfoPopUp::OnChooseToLeaveTask});
}

void TeamQuestEventQuestInfoPopUp::OnChooseSelectedTask() {
  TeamQuestEvent::Instance->OnChooseQuest(*teamSingleQuestData);
  HideAndRefreshNotes();
}

void TeamQuestEventQuestInfoPopUp::OnChooseToLeaveTask() {
  TeamQuestEvent::Instance->OnLeaveQuest(*teamSingleQuestData);
  HideAndRefreshNotes();
}

void TeamQuestEventQuestInfoPopUp::HideAndRefreshNotes() {
  Close();
  // The board waits half a second before it redraws, so the notes change after the popup has begun
  // to close.
  if (TeamQuestMainPopUp::Instance) TeamQuestMainPopUp::Instance->OnEachSingleQuestUIRefresh();
}
