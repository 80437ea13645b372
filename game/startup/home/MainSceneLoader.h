#pragma once

#include "engine/objects/Component.h"
#include "game/startup/boot/ProgressTracker.h"

class LoadingManager;
class PopupManager;

// Prepares the main scene behind the start screen or the curtain, and starts the session when all other scenes are
// gone. It also leads new players through the opening story: film, level 1, second film, cutscene. Its object is called
// "MainObject".
class MainSceneLoader final : public Component {
 public:
  static void Describe(Description<MainSceneLoader>& type);

  void OnStart() override;

  void LoginAndStart();
  void StandardStart();
  // Whether the main scene is open and the player can use it.
  static bool HasStartedSession();
  // True until the player has won the first level. The opening film leads straight into that level, without the main
  // screen.
  static bool IsHomeClosed();
  // Starts the next level.
  void OnVideoDone();
  void OnSkipClick() { OnVideoDone(); }
  void CheckTipLevels();
  // Unlocks the boosters that the player's level has reached, and gives the player those that come with them.
  void CheckBoosterUnlocks();

 private:
  Routine BringUp();
  void StartAtFirstLevel();
  void PlayOpening();
  void PlayOpeningCutscene();
  void PlayThemes();

  Ref<Signals> _signalBus;
  Ref<PopupManager> _popupManager;
  Ref<LoadingManager> _LoadingManager;
  ProgressTracker _progressTracker{"MainScene"};
  bool hasStartedSession = false;
};
