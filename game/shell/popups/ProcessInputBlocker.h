#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Lock.h"

class Group;

// Covers the screen with the loading overlay while the game waits for something. Can also stop all input to widgets.
// Both end with the scene at the latest.
class ProcessInputBlocker final : public Component {
 public:
  static inline Ref<ProcessInputBlocker> Instance;

  static void Describe(Description<ProcessInputBlocker>& type);

  // Shows the loading overlay. `BlackValue` is its alpha. It closes by itself 12 seconds after the last call.
  void OpenProcessLoader(int BlackValue = 1);
  // Like OpenProcessLoader, but closes the overlay after `stayTime` real seconds.
  void OpenProcessLoaderSometime(int BlackValue, float stayTime);
  void CloseProcessLoader();
  // Also true while the loading overlay fades out.
  bool IsProcessLoadingOpen() const;

  // If `value` is true, widgets get no input. If `SecondsToTurnOn` isn't 0, they get it again after that time. Each
  // call cancels the timer of the call before.
  void BlockUiInteraction(bool value, float SecondsToTurnOn = 0);
  Tween TurnBackOnIfNotActivatedWithinGivenSecond(float seconds);
  bool CanInteractWithUi() const { return !inputBlock.IsHeld(); }
  // Always true, because the engine can always handle touches.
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
  // True if the overlay was closed because the game went to the background. It opens again when the player returns.
  bool isForceStop = false;
  bool closing = false;
};
