/*
 * Compares the stored level with `UnlockLevel` at start and passes the result to the button, its
 * image, its label and its click effect. A later change of level has no effect here until
 * Initialize or one of the two direct methods is called.
 */
#include "game/shell/screens/userpanel/LockUnlockInUserPanel.h"

#include "engine/objects/Description.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/shell/widgets/NewButtonClickEffectScript.h"

REGISTER(LockUnlockInUserPanel);

namespace {

constexpr float kLockedAlpha = 0.5f;

}  // namespace

void LockUnlockInUserPanel::Describe(Description<LockUnlockInUserPanel>& type) {
  type.Field("UnlockLevel", &LockUnlockInUserPanel::UnlockLevel)
      .Field("EventButton", &LockUnlockInUserPanel::EventButton)
      .Field("ButtonImage", &LockUnlockInUserPanel::ButtonImage)
      .Field("EventName", &LockUnlockInUserPanel::EventName)
      .Field("ClickEffectScript", &LockUnlockInUserPanel::ClickEffectScript)
      .Field("interactableButtonNot", &LockUnlockInUserPanel::interactableButtonNot);
}

// The limit itself counts as unlocked: with `UnlockLevel` 10, level 10 unlocks the button and
// level 9 leaves it locked.
void LockUnlockInUserPanel::Initialize() { SetUnlocked(SPrefs::GetInt(DBKeys::Level) >= UnlockLevel); }

void LockUnlockInUserPanel::SetUnlocked(bool unlocked) {
  const float alpha = unlocked ? 1 : kLockedAlpha;
  // A locked button that stays pressable is still drawn at half alpha and has no click effect.
  EventButton->SetInteractable(unlocked || interactableButtonNot);
  ButtonImage->SetColor(Color::White().WithAlpha(alpha));
  EventName->SetAlpha(alpha);
  ClickEffectScript->SetEnabled(unlocked);
}
