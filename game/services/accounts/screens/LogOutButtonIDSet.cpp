/*
 * Fills the player's id into two lists of texts, once on enabling and again half a second later,
 * so an id that becomes known in between still shows.
 */
#include "game/services/accounts/screens/LogOutButtonIDSet.h"

#include "engine/motion/Tween.h"
#include "engine/ui/Text.h"
#include "game/services/accounts/cloudsave/DataSaveWithoutLogin.h"

REGISTER(LogOutButtonIDSet);

void LogOutButtonIDSet::Describe(Description<LogOutButtonIDSet>& type) {
  type.Field("LogOutText", &LogOutButtonIDSet::LogOutText).Field("LogOutText2", &LogOutButtonIDSet::LogOutText2);
}

void LogOutButtonIDSet::OnEnabled() {
  constexpr float kSecondLookDelay = 0.5f;
  SetID();
  // Unscaled, so the second look also comes while the game's time stands still.
  Tween::After(this, kSecondLookDelay, &LogOutButtonIDSet::SetID).SetUnscaled();
}

void LogOutButtonIDSet::SetID() {
  for (const auto* const texts : {&LogOutText, &LogOutText2}) {
    for (const Ref<Text>& text : *texts) text->SetTerm("ID : {0}", DataSaveWithoutLogin::UserID());
  }
}
