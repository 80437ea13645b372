#include "game/services/accounts/screens/MiniLoginPopup.h"
#include "tools/driver/Screens.h"

SCREEN("MiniLoginPopup/signed-in", [](Game& game) {
  game.Open("MiniLoginPopup");
  game.Prefs().Set("IsLoggedInWithGoogle", 1);
  game.Prefs().Set("UserUniqueIDForDataSave", "1057");
  game.Get<MiniLoginPopup>()->InitializeLoginButtonActiveState();
});
