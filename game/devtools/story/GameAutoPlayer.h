#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

class Button;
class CutsceneManager;
class LoadingManager;
class MyCheatManager;
class MyTipManager;
class PopupManager;
class Signals;

// Plays the story by itself. Opens the task list, and waits there until somebody starts a task. Then it goes through
// the cutscenes and dialogues, and closes popups. Its log lines are in Turkish.
class GameAutoPlayer final : public Component {
 public:
  static constexpr float DialogTextWait = 2;

  static inline bool RunAfterSceneLoad = false;
  // Whether levels are played too. If the player has no star, the game then goes to the next level at once, otherwise
  // after one task.
  static inline bool RunWithMatch3 = false;
  // The skin to choose, counted from 1. With 0, the first or the second skin is chosen at random.
  static inline int ItemIndex = 0;

  static void Describe(Description<GameAutoPlayer>& type);
  static int GetItemIndex();

  void Run();
  void Stop();

  void OnCreated() override;

 private:
  void OnSceneReady();
  Routine Work();
  Routine PlayTask();
  Routine CheckPopups();
  Routine CheckCutscene(std::string prefix);
  Routine PassDialog();
  void EscapePopup();
  void GoToBoard();

  Ref<PopupManager> _popupManager;
  Ref<Signals> _signalBus;
  Ref<CutsceneManager> _cutsceneManager;
  Ref<MyCheatManager> _cheatManager;
  Ref<LoadingManager> _loadingManager;
  Ref<MyTipManager> _tipManager;
  Ref<Button> TaskButton;
  Ref<Button> StopButton;
  bool _skinSelection = false;
  bool _dialog = false;
  Running _routine;
};
