#pragma once

#include "game/shell/popups/GamePopup.h"

class Rect;

// Asks which name the player wants to change: the player's own, the cat's or the dog's.
class NameEnterSelectionPopup final : public GamePopup {
 public:
  static void Describe(Description<NameEnterSelectionPopup>& type);

  void OnPopupOpen() override;
  void Refresh();

  bool DogUnlocked = false;

 private:
  void OnName();
  void OnPetName() { AskForPetName("Cat"); }
  void OnDogName() { AskForPetName("Dog"); }
  void AskForPetName(std::string_view petType);

  Ref<GameObject> DogNameButton;
  Ref<Rect> Background;
  float DefaultHeight = 0;
  float DogUnlockedHeight = 0;
};
