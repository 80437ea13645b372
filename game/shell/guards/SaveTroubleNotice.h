#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

class PopupManager;
struct PopupOptions;

// Tells the player, once in a process each, that his progress is not being saved or could not be read. It stays until
// he has read it.
class SaveTroubleNotice final : public Component {
 public:
  static void Describe(Description<SaveTroubleNotice>& type);

  // Whether the server no longer takes this device for the player's, and so keeps nothing of what he does.
  static void SetSignInEnded(bool hasEnded = true);
  static bool HasSignInEnded();
  // Or the player has deleted himself on another device. Once he has read it, the game begins anew here too, which ends
  // it.
  static void SetPlayerDeleted(bool isDeleted = true);
  static bool IsPlayerDeleted();

  void OnStart() override { Run(Watch()); }

 private:
  Routine Watch();
  Routine Tell(std::string popup, const char* text, const char* title);
  // The start screen takes it only once it has loaded.
  void Open(const std::string& popup, const PopupOptions& options);

  Ref<PopupManager> popups;
};
