#pragma once

#include "engine/objects/Component.h"
#include "game/startup/boot/ProgressTracker.h"

class LoadingManager;
class PopupManager;

// Brings the main scene up, behind the preloader or the curtain, and starts the session once the scene stands alone.
// It also leads through the first hour: film, level 1, second film, opening cutscene. Its object is "MainObject".
class MainSceneLoader final : public Component {
 public:
  static void Describe(Description<MainSceneLoader>& type);

  void OnStart() override;

  void LoginAndStart();
  void StandardStart();
  // Of the main scene that is there, if there is one: it stands alone, and the player can go about.
  static bool HasStartedSession();
  // Before the first level is won: the game leads from the opening film straight into it.
  static bool IsHomeClosed();
  // Enters the level.
  void OnVideoDone();
  void OnSkipClick() { OnVideoDone(); }
  void CheckTipLevels();
  // Unlocks the boosters that the level has reached, and gives what comes with that.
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
