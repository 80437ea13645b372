#include "game/liveops/teamevents/quest/screens/SingleTeamQuestInfoUI.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/liveops/common/EventClaim.h"
#include "game/liveops/teamevents/quest/TeamQuestController.h"
#include "game/liveops/teamevents/quest/TeamQuestEvent.h"
#include "game/liveops/teamevents/quest/screens/EventTargetView.h"
#include "game/liveops/teamevents/quest/screens/TeamQuestAnimations.h"
#include "game/liveops/teamevents/quest/screens/TeamQuestEventQuestInfoPopUp.h"
#include "game/liveops/teamevents/quest/screens/TeamQuestMainPopUp.h"
#include "game/liveops/teamevents/quest/screens/TeamQuestProgressView.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(SingleTeamQuestInfoUI);

namespace {

const TeamQuestSinglQuestCalculationData& PlacesOfNote(const SingleTeamQuestInfoUI& note) {
  return TeamQuestController::Instance->GetQuestCalculationDataOf(note.GetAssignedData());
}

bool CanBeTaken(const SingleTeamQuestInfoUI& note) {
  return PlacesOfNote(note).CanTakeQuest() && note.GetAssignedData().CanBeFinished();
}

bool IsDoneByPlayer(std::string_view questId) {
  const std::optional<TeamQuestPlayerPrefs>& record = TeamQuestEvent::Instance->teamQuestPlayerPrefs;
  return record && record->IsDone(questId);
}

// Returns the text key that says why the player can't take the quest.
const char* WhyShut(const SingleTeamQuestInfoUI& note) {
  if (IsDoneByPlayer(PlacesOfNote(note).questID)) return "teamQuest.done";
  return note.GetAssignedData().CanBeFinished() ? "teamQuest.full" : "tasks.soon.heading";
}

}  // namespace

void SingleTeamQuestInfoUI::Describe(Description<SingleTeamQuestInfoUI>& type) {
  using Self = SingleTeamQuestInfoUI;
  type.Field("eventTargetView", &Self::eventTargetView)
      .Field("rewardCoinsText", &Self::rewardCoinsText)
      .Field("starsText", &Self::starsText)
      .Field("taskTakenText", &Self::taskTakenText)
      .Field("claimedText", &Self::claimedText)
      .Field("rewardInfoSceneObject", &Self::rewardInfoSceneObject)
      .Field("starSceneObject", &Self::starSceneObject)
      .Field("claimButtonSceneObject", &Self::claimButtonSceneObject)
      .Field("claimedButtonSceneObject", &Self::claimedButtonSceneObject)
      .Field("questBGImage", &Self::questBGImage)
      .Field("progressFillBar", &Self::progressFillBar)
      .Field("taskUnCompletedBG", &Self::taskUnCompletedBG)
      .Field("taskActiveBG", &Self::taskActiveBG)
      .Field("taskCompletedBG", &Self::taskCompletedBG)
      .Field("singleQuestViewUIAnimations", &Self::singleQuestViewUIAnimations)
      .Field("TaskTakenFormat", &Self::TaskTakenFormat)
      .Call("OnButtonClick_ShowQuest", &Self::OnButtonClick_ShowQuest);
}

void SingleTeamQuestInfoUI::InitializeSingleTeamQuestData(const TeamSingleQuestData& quest) {
  teamSingleQuestData = &quest;
  eventTargetView->SetUI(TeamQuestUtilities::GetEventTargetData(quest));
  rewardCoinsText->SetText(quest.questReward.AmountDisplayString());
  starsText->SetText(Concat(quest.starRewardOfQuest));
  SetUI();
}

void SingleTeamQuestInfoUI::SetUI() {
  isCollected = false;
  const TeamQuestSinglQuestCalculationData& places = PlacesOfNote(*this);
  taskTakenText->SetTerm(TaskTakenFormat, places.TakenPlaces(), places.totalQuestsNumber);
  claimedText->SetTerm(WhyShut(*this));
  SetUIData(GetDefaultSingleTeamQuestUIShowData());
}

SingleTeamQuestUIShowData SingleTeamQuestInfoUI::GetDefaultSingleTeamQuestUIShowData() const {
  const TeamQuestSinglQuestCalculationData& places = PlacesOfNote(*this);
  const bool isActive = TeamQuestEvent::Instance->GetActiveTaskID() == places.questID;
  return {.isQuestCompleted = IsDoneByPlayer(places.questID) || (!isActive && !CanBeTaken(*this)),
          .questProgress = TeamQuestEvent::Instance->GetTaskScore(places.questID),
          .isQuestActive = isActive};
}

void SingleTeamQuestInfoUI::SetUIData(const SingleTeamQuestUIShowData& shown) {
  const bool hasPlace = shown.isQuestActive || CanBeTaken(*this);
  const bool isOpen = hasPlace && !shown.isQuestCompleted;
  const bool isOwn = isOpen && shown.isQuestActive;
  const bool isFull = isOwn && shown.questProgress >= teamSingleQuestData->TotalTarget();
  starSceneObject->SetActive(hasPlace);
  questBGImage->SetSprite(!isOpen ? taskCompletedBG : isOwn ? taskActiveBG : taskUnCompletedBG);
  claimedButtonSceneObject->SetActive(!isOpen);
  claimButtonSceneObject->SetActive(isFull);
  rewardInfoSceneObject->SetActive(isOpen && !isFull);
  taskTakenText->Object().Parent()->SetActive(isOpen && !isOwn);
  progressFillBar->Object().SetActive(isOwn && !isFull);
  progressFillBar->InitializeProgressView(teamSingleQuestData->TotalTarget(), shown.questProgress);
}

bool SingleTeamQuestInfoUI::IsClaimable() const {
  const TeamQuestEvent& event = *TeamQuestEvent::Instance;
  return event.GetActiveTask() == teamSingleQuestData && event.IsRewardCollectionPending(event.GetActiveTaskID());
}

void SingleTeamQuestInfoUI::OnButtonClick_ShowQuest() {
  if (isCollected || TeamQuestMainPopUp::Instance->IsClosing()) return;
  if (IsClaimable()) return EventClaim::IfClockIsTrusted({this, &SingleTeamQuestInfoUI::Claim});
  singleQuestViewUIAnimations->Swing();
  if (auto* const popup = PopupManager::Instance->Show<TeamQuestEventQuestInfoPopUp>()) {
    popup->ShowPanel(*teamSingleQuestData);
  }
}

void SingleTeamQuestInfoUI::Claim() {
  if (!IsClaimable()) return;
  isCollected = true;
  const ItemAmountPair& reward = teamSingleQuestData->questReward;
  AudioManager::Play(UIAudioClipEnum::TaskComplete);
  TeamQuestEvent::Instance->OnQuestEventDataClaim(PlacesOfNote(*this).questID);
  SidePanelPopUp::MoveItemInSidePanel({RewardableItemEnum::Coin, reward.amount}, rewardCoinsText->Object().Position());
  TeamQuestController::SingleCollectTargetEvent(PlacesOfNote(*this).questIndex + 1, reward);
  Log::Info("|=>| TeamQuest: ", reward.amount, " coin addeed!!!");
  TeamQuestMainPopUp::Instance->OnEachSingleQuestUIRefresh();
  TeamQuestMainPopUp::Instance->teamQuestMainPopUpUIAnimation->OnPlayStarCollectAnimation(*this);
}
