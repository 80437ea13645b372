#pragma once

#include "engine/time/Routine.h"
#include "game/shell/popups/GamePopup.h"

class BaseMainTab;
class Button;
class EpisodesAvailableInGame;
class Group;
class Signals;
class Text;

struct TasksPopupData : PopupData {
  explicit TasksPopupData(std::string startFrom = "TasksTab", ::Callback<> callback = {})
      : PopupData("TasksPopup", std::move(callback)), StartFrom(std::move(startFrom)) {}

  std::string StartFrom;
};

// The popup in which the player spends stars on the story. Its tabs show the task list, the episodes and the
// characters. TasksTab fills the task list.
class TasksPopup final : public GamePopup {
 public:
  static void Describe(Description<TasksPopup>& type);
  // Opens the popup with the task list. If the popup is already open, returns it as it is.
  static TasksPopup* Open();

  // Does nothing while a task is being paid or a gift box opens.
  void Close();
  void SetInteraction(bool value);
  void IncrementAnimationCounter() { ++animCounter; }
  void DecrementAnimationCounter() { --animCounter; }
  bool IsAnimationPlaying() const { return animCounter != 0; }
  // True if the player may close the popup. False in tutorial mode.
  bool IsReady() const;

  // Opens the tab "TODO" (the task list), "Story" (the episodes) or "Characters". "Episodes" is a second name of
  // "Story".
  void ShowTabMe(std::string_view tabName);
  // True if the tab with the episodes or the one with the characters is open.
  bool IsOtherTabOpen() const;
  // The next time the player opens the list of episodes, an animation shows that the stored area is unlocked.
  void StartUnlockAnimation();

  // From now on the player can't leave the task list, except by paying a task.
  void SetTutorialMode();
  void DisableCloseButton();
  void DestroyArrowIfExists();

  void PlayShowAnimation(Callback<> callback) override;
  void OnPopupOpen() override;
  void OnClose() override;
  void OnCloseButtonClick() override { Close(); }
  void OnOutsideClick() override;
  void OnEscapePressed() override;

  bool EnterAnimationFinished = false;

 private:
  void Select(const GameObject* panel);
  Routine ShowHintCharacter();

  Ref<Signals> _signalBus;
  Ref<Button> CloseButton;
  std::vector<Ref<BaseMainTab>> Tabs;
  Ref<EpisodesAvailableInGame> episodesAvailableInGame;
  Ref<Button> m_storyTaskButton;
  Ref<Button> charactersButton;
  Ref<GameObject> m_hintCharacter;
  Ref<Text> m_hintCharcaterMessage;
  // These six are the two looks of each tab's button. The first of each pair is visible while the tab is open, the
  // second while it isn't.
  Ref<GameObject> ToDoWhite;
  Ref<GameObject> ToDoPurple;
  Ref<GameObject> StoryWhite;
  Ref<GameObject> StoryPurple;
  Ref<GameObject> charactersChosen;
  Ref<GameObject> charactersOther;
  Ref<GameObject> StoryPanel;
  Ref<GameObject> charactersPanel;
  // The task list. It becomes transparent when another tab opens, but stays active, so that TasksTab goes on working.
  Ref<Group> toDoPanel;
  std::string LastOpened = "TODO";
  int animCounter = 0;
};
