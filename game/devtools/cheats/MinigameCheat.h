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
  // Prepare offers none of its four arguments, so from the panel this ends at the first.
  void SetMinigameData();

 private:
  Ref<IFirebaseDataSave> FirebaseData;
};
