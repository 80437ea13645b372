#pragma once

#include "engine/objects/Component.h"

class Button;
class Image;
class NewButtonClickEffectScript;
class Text;

// A button that is pale below a level.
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
  // The locked button can still be pressed, so that it can say when it opens.
  bool interactableButtonNot = false;
};
