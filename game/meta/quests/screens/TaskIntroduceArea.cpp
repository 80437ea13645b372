/*
 * Presents new quests on the home screen, or gives a hint if all of them were presented before.
 * Run starts the routine SpeakInTurn, which joins a queue of turns, waits until it may speak, and
 * then goes on to either Introduce or HintAtNextTask. Each of these gets a pointer to the turn and
 * stops early when the turn is over. The tasks button's arrow is hidden meanwhile, and
 * OnAnimationFinish brings it back. The ids of the presented quests are kept in the local store,
 * so they survive a restart.
 */
#include "game/meta/quests/screens/TaskIntroduceArea.h"

#include <algorithm>

#include "engine/draw/Sprite.h"
#include "engine/inject/Signals.h"
#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/objects/Template.h"
#include "game/core/app/StartupSignals.h"
#include "game/core/store/SPrefs.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/home/SceneButtonsUI.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/hud/widgets/PointerArrow.h"
#include "game/meta/quests/screens/TaskIntroduceItem.h"
#include "game/meta/quests/story/QuestTaskController.h"
#include "game/meta/quests/story/TaskIconProvider.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/turns/Turns.h"

REGISTER(TaskIntroduceArea);

namespace {

// The local store's key for the ids of the new quests whose cards were shown, for example "|12|14|".
constexpr char kIntroduced[] = "IntroducedQuests";

// A quest stays New until the player opens the task list, but its card is shown only once.
bool WasIntroduced(const ActiveQuestData& quest) {
  // The bars on both sides make the match exact. Without them, id 1 would be found in "|12|14|".
  return SPrefs::GetString(kIntroduced).find(Concat("|", quest.Id, "|")) != std::string::npos;
}

// Replaces the stored list instead of adding to it, so the ids of quests that are no longer New
// drop out. The caller must therefore pass all New quests, not only those whose cards are about to
// be shown.
void RememberIntroduced(const std::vector<ActiveQuestPtr>& newQuests) {
  std::string ids = "|";
  for (const ActiveQuestPtr& quest : newQuests) ids += Concat(quest->Id, "|");
  SPrefs::SetString(kIntroduced, ids);
}

}  // namespace

void TaskIntroduceArea::Describe(Description<TaskIntroduceArea>& type) {
  using Self = TaskIntroduceArea;
  type.Inject(&Self::_signalBus)
      .InjectOptional(&Self::icons)
      .InjectOptional(&Self::story)
      .Field("TaskIntroduceItems", &Self::TaskIntroduceItems)
      .Field("animator", &Self::animator)
      .Field("hintBox", &Self::hintBox)
      .Field("chest", &Self::chest)
      .Field("ShowDelay", &Self::ShowDelay)
      .Call("OnOpen", &Self::OnOpen)
      .Call("OnOpeningFinish", &Self::OnOpeningFinish)
      .Call("OnAnimationFinish", &Self::OnAnimationFinish);
}

void TaskIntroduceArea::OnStart() {
  // Run is subscribed only if there is a story, which is why SpeakInTurn and its helpers use story
  // without a check.
  if (story) story->OnGameStateFree.Add(this, &TaskIntroduceArea::Run);
  _signalBus->Subscribe<MainSceneLoaderCompleteSignal>(this, [this] { _mainSceneReady = true; });
}

void TaskIntroduceArea::Run() {
  // _running keeps a second routine from starting while one is still waiting or showing cards. A
  // call before the main scene is ready is dropped, not postponed.
  if (Object().IsActiveInTree() && !_running && _mainSceneReady) _running = Component::Run(SpeakInTurn());
}

Routine TaskIntroduceArea::SpeakInTurn() {
  // The turn lives in this routine, which awaits the routines that get its address, so their
  // pointer stays valid while they run.
  const Turn turn = Turns::Join(TurnOf::NewTasks);
  co_await Seconds(ShowDelay);
  if (!co_await turn.Comes()) co_return;
  // Wait until the panel with the player's boosters has gone. It covers the place where the cards appear.
  co_await Until([&] { return !SidePanelPopUp::IsBoosterPanelOut() || turn.IsOver(); });
  // The turn can also end during the wait for the panel. Nothing has been shown or hidden by then,
  // so there is nothing to undo.
  if (turn.IsOver()) co_return;
  ShowHudArrow(false);
  Quests quests = story->GetActiveQuests(QuestStateTypeEnum::New);
  // Keeps the full list before the known quests are erased. With "|12|" stored and 12 and 14 New,
  // only 14 gets a card, but "|12|14|" is stored. Storing only 14 would make the card of 12 appear
  // again next time.
  const Quests all = quests;
  std::erase_if(quests, [](const ActiveQuestPtr& quest) { return WasIntroduced(*quest); });
  if (quests.empty()) {
    co_await HintAtNextTask(&turn);
  } else {
    // Stored before the cards are shown, so a quest counts as introduced even if the turn ends
    // early or there are fewer cards than quests.
    RememberIntroduced(all);
    co_await Introduce(std::move(quests), &turn);
  }
  OnAnimationFinish();
}

Routine TaskIntroduceArea::Introduce(Quests quests, const Turn* turn) {
  for (size_t i = 0; i < std::min(quests.size(), TaskIntroduceItems.size()) && !turn->IsOver(); ++i) {
    // Switches on the card at index i and switches off the others, because one animator plays
    // "Show" for whichever card is active.
    for (const Ref<TaskIntroduceItem>& item : TaskIntroduceItems)
      item->Object().SetActive(item == TaskIntroduceItems[i]);
    TaskIntroduceItems[i]->Refresh(*quests[i]->questInfo(), *icons);
    const Playback showing = animator->Play("Show");
    co_await Until([&] { return showing.IsDone() || turn->IsOver(); });
  }
  // If the turn ended in the middle of a card, "Sink" takes the card away. After a normal end,
  // "Show" has already played to its end.
  if (turn->IsOver()) co_await animator->Play("Sink");
}

Routine TaskIntroduceArea::HintAtNextTask(const Turn* turn) {
  Quests open = story->GetActiveQuests(QuestStateTypeEnum::Active);
  // New quests go behind the active ones, so a payable task of an active quest is hinted at first.
  std::ranges::copy(story->GetActiveQuests(QuestStateTypeEnum::New), std::back_inserter(open));
  for (const ActiveQuestPtr& quest : open) {
    const ActiveTaskPtr task = QuestTaskController::GetActiveTask(*quest);
    if (!task || task->State != TaskStateEnum::InProgress) continue;
    if (task->TaskInfo->TaskPrice().Value > DataStoreManager::GetAmount(ScoreTypeEnum::Star)) continue;

    const auto fetchIcon = [this, quest](const NextTaskHintBox::IconReceiver& receiver) {
      icons->GetSprite(*quest->questInfo(), receiver);
    };
    // Returns after the first match, so at most one hint is shown. The chest below gets its chance
    // only if no open quest has a payable task in progress.
    co_return co_await Hint({task->TaskInfo->Description, {this, fetchIcon}}, turn);
  }
  if (!story->IsEpisodeAwaitingItsEnd()) co_return;
  co_await Hint({"episode.chest", {this, [this](const NextTaskHintBox::IconReceiver& receiver) { receiver(chest); }}},
                turn);
}

Routine TaskIntroduceArea::Hint(NextTaskHintBox::HintedQuest hinted, const Turn* turn) {
  const Ref<NextTaskHintBox> box = hintBox->Spawn<NextTaskHintBox>(&Object());
  box->Initialize(hinted, Object().Position(), {});
  // The box may vanish by itself, which also ends the wait. Only a box that is still there is told
  // to leave.
  co_await Until([&] { return !box || turn->IsOver(); });
  if (box) box->Leave();
}

// Called by the animation's clip and at the end of SpeakInTurn. The arrow stays hidden while a
// popup is open.
void TaskIntroduceArea::OnAnimationFinish() { ShowHudArrow(!PopupManager::Instance->IsAnyPopupOpen()); }

void TaskIntroduceArea::ShowHudArrow(bool show) {
  const SceneButtonsUI* const hud = SceneButtonsUI::Instance;
  if (PointerArrow* const arrow = hud ? hud->GetPointerArrowOfTaskButton() : nullptr) arrow->Object().SetActive(show);
}
