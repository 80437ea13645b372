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

// Where the player spends stars on the story. TasksTab fills its to-do list.
class TasksPopup final : public GamePopup {
 public:
  static void Describe(Description<TasksPopup>& type);
  // On its to-do list; the one that is open already, if there is one.
  static TasksPopup* Open();

  // Refuses while a task is being paid or a gift box opens.
  void Close();
  void SetInteraction(bool value);
  void IncrementAnimationCounter() { ++animCounter; }
  void DecrementAnimationCounter() { --animCounter; }
  bool IsAnimationPlaying() const { return animCounter != 0; }
  // The close button is enabled.
  bool IsReady() const;

  // "TODO", "Characters"; "Story" and "Episodes" are both the list of episodes.
  void ShowTabMe(std::string_view tabName);
  // Whether another tab than the to-do list is open.
  bool IsStoryShown() const;
  // Has the list of episodes show the stored area as newly unlocked.
  void StartUnlockAnimation();

  // Only paying a task leads out of it then.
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
  // The chosen and the other look of each tab's button.
  Ref<GameObject> ToDoWhite;
  Ref<GameObject> ToDoPurple;
  Ref<GameObject> StoryWhite;
  Ref<GameObject> StoryPurple;
  Ref<GameObject> charactersChosen;
  Ref<GameObject> charactersOther;
  Ref<GameObject> StoryPanel;
  Ref<GameObject> charactersPanel;
  // Stays at work, unseen, under the other panels.
  Ref<Group> toDoPanel;
  std::string LastOpened = "TODO";
  int animCounter = 0;
};
