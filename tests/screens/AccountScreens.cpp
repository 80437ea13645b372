/*
 * Registers pictures of the sign-in popup in four states: the event title, signed in, sign-in
 * ended, and on an iPhone. The last three change preferences, the notice or the device only after
 * the popup has opened, so they then call InitializeLoginButtonActiveState to make the buttons
 * follow.
 */
#include "engine/run/Device.h"
#include "game/services/accounts/screens/MiniLoginPopup.h"
#include "game/shell/guards/SaveTroubleNotice.h"
#include "tools/driver/Screens.h"

SCREEN("MiniLoginPopup/event", [](Game& game) {
  game.Open("MiniLoginPopup");
  game.Get<MiniLoginPopup>()->ShowEventsTitle();
});

SCREEN("MiniLoginPopup/signed-in", [](Game& game) {
  game.Open("MiniLoginPopup");
  game.Prefs().Set("IsLoggedInWithGoogle", 1);
  game.Prefs().Set("UserUniqueIDForDataSave", "1057");
  game.Get<MiniLoginPopup>()->InitializeLoginButtonActiveState();
});

SCREEN("MiniLoginPopup/ended", [](Game& game) {
  game.Open("MiniLoginPopup");
  game.Prefs().Set("IsLoggedInWithGoogle", 1);
  SaveTroubleNotice::SetSignInEnded();
  game.Get<MiniLoginPopup>()->InitializeLoginButtonActiveState();
});

SCREEN("MiniLoginPopup/iphone", [](Game& game) {
  game.Open("MiniLoginPopup");
  // Changes a copy of the current device, so everything but the platform stays as it was.
  Device device = Device::Current();
  device.platform = Platform::IOS;
  Device::Change(device);
  game.Get<MiniLoginPopup>()->InitializeLoginButtonActiveState();
});
