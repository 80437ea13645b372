#pragma once

#include "engine/objects/Component.h"

class Button;
class Image;
class NewButtonClickEffectScript;
class Text;

// Makes a button half transparent if the player is below `UnlockLevel`.
class LockUnlockInUserPanel final : public Component {
 public:
  static void Describe(Description<LockUnlockInUserPanel>& type);

  void OnStart() override { Initialize(); }

  void Initialize();
  void UnlockThisButton() { SetUnlocked(true); }
  void LockThisButton() { SetUnlocked(false); }

 private:
  void SetUnlocked(bool unlocked);

  int UnlockLevel = 0;
  Ref<Button> EventButton;
  Ref<Image> ButtonImage;
  Ref<Text> EventName;
  Ref<NewButtonClickEffectScript> ClickEffectScript;
  // If true, the button can be pressed even while it is locked. It can then say at which level it unlocks.
  bool interactableButtonNot = false;
};
