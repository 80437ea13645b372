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

// Plays the story along: opens the task list, waits until a task is played, sits through its scene and dialogues, and
// clears popups away. Its lines in the log are Turkish.
class GameAutoPlayer final : public Component {
 public:
  static constexpr float DialogTextWait = 2;

  static inline bool RunAfterSceneLoad = false;
  // Goes to play a level when no star is left, and after each task.
  static inline bool RunWithMatch3 = false;
  // The skin to choose, from 1; 0 is any.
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
