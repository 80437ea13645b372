#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Lock.h"

class Group;

// The overlay that covers the screen while the game waits for something, and the switch of all interface input. Both
// end with their scene at the latest. Fields: LoaderObject, MyCanvasGroup.
class ProcessInputBlocker final : public Component {
 public:
  static inline Ref<ProcessInputBlocker> Instance;

  static void Describe(Description<ProcessInputBlocker>& type);

  // `BlackValue` is the overlay's alpha. It closes by itself 12 s after the latest opening.
  void OpenProcessLoader(int BlackValue = 1);
  // Closes again after so much game time.
  void OpenProcessLoaderSometime(int BlackValue, float stayTime);
  void CloseProcessLoader();
  // Whether the loader is on the screen, also while it fades out.
  bool IsProcessLoadingOpen() const;

  // True turns input off; with seconds other than 0 it comes back by itself. Every call ends the timing of the last.
  void BlockUiInteraction(bool value, float SecondsToTurnOn = 0);
  Tween TurnBackOnIfNotActivatedWithinGivenSecond(float seconds);
  bool CanInteractWithUi() const { return !inputBlock.IsHeld(); }
  // The engine always has its dispatcher of touches.
  bool isEventSystemNotNull() const { return true; }

  void OnCreated() override;
  void OnPause(bool paused) override;

 private:
  bool Open(std::string_view operation, int alpha);
  Tween FadeTo(float alpha);

  Ref<GameObject> LoaderObject;
  Ref<Group> MyCanvasGroup;
  Lock inputBlock;
  Tween BlockTween;
  Tween safetyClose;
  // The app's going to the background has closed the loader.
  bool isForceStop = false;
  bool closing = false;
};
