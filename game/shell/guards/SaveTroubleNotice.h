#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

class PopupManager;
struct PopupOptions;

// Tells the player that progress isn't being saved, or that the save was damaged. Shows each notice once per process,
// until the player closes it.
class SaveTroubleNotice final : public Component {
 public:
  static void Describe(Description<SaveTroubleNotice>& type);

  // Call this when the server refuses this device's sign-in and therefore saves nothing. Pass false when it accepts the
  // device again.
  static void SetSignInEnded(bool hasEnded = true);
  static bool HasSignInEnded();
  // Call this when the player has deleted all data on another device. When the player has read the notice, a new game
  // begins on this device too, and this is set back to false.
  static void SetPlayerDeleted(bool isDeleted = true);
  static bool IsPlayerDeleted();

  void OnStart() override { Run(Watch()); }

 private:
  Routine Watch();
  Routine Tell(std::string popup, const char* text, const char* title);
  // Shows the popup or queues it. Does nothing while the start screen is still loading, or if the popup must wait for
  // the main screen. Tell then tries again.
  void Open(const std::string& popup, const PopupOptions& options);

  Ref<PopupManager> popups;
};
