/*
 * Switches its own object off on enabling if the player's level is too low. It doesn't switch the
 * object on again.
 */
#include "game/services/accounts/screens/TurnThisOnIfLogedIn.h"

#include "engine/objects/GameObject.h"
#include "game/level/progress/MyMockScoreManager.h"

REGISTER(TurnThisOnIfLogedIn);

void TurnThisOnIfLogedIn::Describe(Description<TurnThisOnIfLogedIn>& type) {
  type.Field("_unlockAtLevel", &TurnThisOnIfLogedIn::_unlockAtLevel).Inject(&TurnThisOnIfLogedIn::_mockScoreManager);
}

void TurnThisOnIfLogedIn::OnEnabled() {
  // With the default of 25, level 24 hides the object and level 25 leaves it visible.
  if (_mockScoreManager->GetLevel() < _unlockAtLevel) Object().SetActive(false);
}
