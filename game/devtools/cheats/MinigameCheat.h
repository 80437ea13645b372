#pragma once

#include "engine/objects/Description.h"
#include "game/devtools/cheats/CheatBase.h"

class IFirebaseDataSave;

class MinigameCheat final : public CheatBase {
 public:
  static inline int wantToPlay = 0;

  static void Describe(Description<MinigameCheat>& type);
  static void ShowWarningToast(std::string_view field);

  void Prepare() override;
  void ApplyCheat() override;
  void PlayMinigame();
  // Fails when the cheat panel calls it, and the panel shows no error. It reads four arguments that Prepare doesn't
  // create, and reading the first one throws an exception.
  void SetMinigameData();

 private:
  Ref<IFirebaseDataSave> FirebaseData;
};
