// The template Popups/TasksPopup:
//
//   tabs        toDoTab, storyTab, charactersTab
//   toDo        photo, progress (the bar), gifts (the boxes on the bar), list (the tasks, then four fixed rows),
//               download, newStories, guide (only in tutorial mode)
//   story       the list of episodes
//   characters  the characters' pages

#include "game/meta/quests/screens/TasksPopup.h"

#include "engine/inject/Signals.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Text.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/MyDB.h"
#include "game/hud/panels/HudHideShowController.h"
#include "game/meta/mansion/episodes/EpisodeGiftBoxDetail.h"
#include "game/meta/mansion/episodes/EpisodesAvailableInGame.h"
#include "game/meta/quests/screens/CountersInFront.h"
#include "game/meta/quests/screens/TaskItem.h"
#include "game/meta/quests/screens/TaskWatchAndWin.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/widgets/BaseMainTab.h"

REGISTER(TasksPopup);

namespace {

// Counted in seconds from SetTutorialMode, not from the end of the popup's enter animation.
constexpr float kHintCharacterDelay = 0.9f;
constexpr int kLastLevelWithArrow = 4;

}  // namespace

void TasksPopup::Describe(Description<TasksPopup>& type) {
  using Self = TasksPopup;
  type.Base<GamePopup>()
      .Inject(&Self::_signalBus)
      .Field("CloseButton", &Self::CloseButton)
      .Field("Tabs", &Self::Tabs)
      .Field("episodesAvailableInGame", &Self::episodesAvailableInGame)
      .Field("m_storyTaskButton", &Self::m_storyTaskButton)
      .Field("m_hintCharacter", &Self::m_hintCharacter)
      .Field("m_hintCharcaterMessage", &Self::m_hintCharcaterMessage)
      .Field("ToDoWhite", &Self::ToDoWhite)
      .Field("ToDoPurple", &Self::ToDoPurple)
      .Field("StoryWhite", &Self::StoryWhite)
      .Field("StoryPurple", &Self::StoryPurple)
      .Field("charactersButton", &Self::charactersButton)
      .Field("charactersChosen", &Self::charactersChosen)
      .Field("charactersOther", &Self::charactersOther)
      .Field("StoryPanel", &Self::StoryPanel)
      .Field("charactersPanel", &Self::charactersPanel)
      .Field("toDoPanel", &Self::toDoPanel)
      .Call("ShowTabMe", &Self::ShowTabMe);
}

TasksPopup* TasksPopup::Open() { return ::PopupManager::Instance->Show<TasksPopup>(TasksPopupData(), false); }

// Wraps the caller's callback so that EnterAnimationFinished is already true when it runs.
// TasksTab::ShowList waits for this flag before it lets finished rows leave, so without it the
// list would stay blocked.
void TasksPopup::PlayShowAnimation(Callback<> callback) {
  GamePopup::PlayShowAnimation({this, [this, callback] {
                                  EnterAnimationFinished = true;
                                  callback();
                                }});
}

void TasksPopup::OnPopupOpen() {
  // OnClose sends the same signal with false and raises Show for the HUD. Keep the two methods in
  // step, or the counters and the HUD would stay as the popup set them.
  _signalBus->Fire(CountersInFront("TasksPopup", true));
  HudEventArgs request;
  request.SetAllExceptCoin(true);
  HudHideShowController::Hide.Raise(request);
}

void TasksPopup::OnClose() {
  GamePopup::OnClose();
  if (_signalBus) _signalBus->Fire(CountersInFront("TasksPopup", false));
  HudHideShowController::Show.Raise(false);
}

// Each way for the player to close the popup comes through here: the close button, a click outside
// and the escape key. The request is dropped, not delayed, while a box jumps, a task is being paid
// or the popup is closing already, so a caller can't rely on the popup being closed afterwards.
void TasksPopup::Close() {
  const EpisodeGiftBoxDetail* const gifts = Object().GetFirstBelow<EpisodeGiftBoxDetail>();
  if (gifts && gifts->IsBoxJumping()) return;
  if (!IsAnimationPlaying() && !IsClosing()) GamePopup::Close();
}

// The close button's enabled state doubles as the flag for "may be closed", so DisableCloseButton
// also blocks clicks outside the popup.
bool TasksPopup::IsReady() const { return CloseButton->IsEnabled(); }

void TasksPopup::OnOutsideClick() {
  if (IsReady()) Close();
}

void TasksPopup::OnEscapePressed() {
  if (CloseButton->IsRunning()) Close();
}

void TasksPopup::SetInteraction(bool value) {
  for (const Ref<BaseMainTab>& tab : Tabs) tab->SetInteraction(value);
}

void TasksPopup::ShowTabMe(std::string_view tabName) {
  if (tabName == LastOpened) return;
  LastOpened = tabName;
  if (tabName == "Story" || tabName == "Episodes") return Select(StoryPanel);
  if (tabName == "Characters") return Select(charactersPanel);
  if (tabName != "TODO") return;
  // Null stands for the task list. The panels must switch before the tabs are told, because
  // TasksTab may then build a postponed list, and ShowList postpones it again if IsOtherTabOpen is
  // still true.
  Select(nullptr);
  for (const Ref<BaseMainTab>& tab : Tabs) tab->OnOpenedByTabClick();
}

void TasksPopup::Select(const GameObject* panel) {
  const bool isStory = panel == StoryPanel.Get();
  const bool isCharacters = panel == charactersPanel.Get();
  ToDoWhite->SetActive(!panel);
  ToDoPurple->SetActive(panel);
  StoryWhite->SetActive(isStory);
  StoryPurple->SetActive(!isStory);
  charactersChosen->SetActive(isCharacters);
  charactersOther->SetActive(!isCharacters);
  StoryPanel->SetActive(isStory);
  charactersPanel->SetActive(isCharacters);
  toDoPanel->SetAlpha(panel ? 0 : 1);
}

bool TasksPopup::IsOtherTabOpen() const { return StoryPanel->IsActive() || charactersPanel->IsActive(); }

void TasksPopup::StartUnlockAnimation() {
  episodesAvailableInGame->LockEpisode(MyDB::GetIntData(DBKeys::ActiveAreaNo));
}

void TasksPopup::SetTutorialMode() {
  DisableCloseButton();
  // The button of this row would close the list.
  for (TaskWatchAndWin* const row : Object().GetBelow<TaskWatchAndWin>()) row->Object().SetActive(false);
  m_hintCharcaterMessage->SetTerm("Lets Do Task!!!");
  // The routine runs beside the rest, so this method returns before the character appears.
  Run(ShowHintCharacter());
  DebugClass::DebugNormalMessage("StartTutorial");
}

Routine TasksPopup::ShowHintCharacter() {
  co_await Seconds(kHintCharacterDelay);
  m_hintCharacter->SetActive(true);
}

void TasksPopup::DisableCloseButton() {
  // Disabling stops the closing, and the alpha of 0 hides the button while its object stays
  // active. The other two buttons are switched off because they lead away from the task list.
  CloseButton->SetEnabled(false);
  CloseButton->Object().GetOrAdd<Group>().SetAlpha(0);
  m_storyTaskButton->SetInteractable(false);
  charactersButton->SetInteractable(false);
}

void TasksPopup::DestroyArrowIfExists() {
  // Levels up to and including 4 go on to the search; from level 5 it is skipped. Just the first
  // row found is asked to remove its arrow.
  if (MyDB::GetIntData(DBKeys::Level) > kLastLevelWithArrow) return;
  if (TaskItem* const row = Object().GetFirstBelow<TaskItem>()) row->DestroyArrowIfExist();
}
