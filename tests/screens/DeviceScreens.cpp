#include "engine/cloud/Accounts.h"
#include "engine/cloud/Cloud.h"
#include "engine/device/Ads.h"
#include "engine/device/DeviceScreen.h"
#include "engine/device/PasswordDialog.h"
#include "engine/device/Permissions.h"
#include "engine/device/Reviews.h"
#include "engine/device/Sharing.h"
#include "engine/device/StandIns.h"
#include "engine/motion/Tween.h"
#include "tools/driver/Screens.h"

namespace {

// Returns a reference to the unit that the ad network holds, so the caller can place and show that
// same ad. The answer is set before Load, because Load is what asks for it.
Ad& LoadedAd(Game& game, AdKind kind, std::string_view id = {}) {
  StandIns::AnswerAlways("Ads.Load", "ready");
  Ad& ad = Ads::Of(AdNetwork::First).Unit(kind, id);
  ad.Load();
  game.Until("the ad is ready", [&] { return ad.IsReady(); });
  return ad;
}

void ShowBanner(Game& game, std::string_view id, const AdPlace& place) {
  Ad& banner = LoadedAd(game, AdKind::Banner, id);
  banner.SetPlace(place);
  banner.Show();
}

}  // namespace

SCREEN("Device/rewarded-ad", [](Game& game) { LoadedAd(game, AdKind::Rewarded).Show(); });

SCREEN("Device/banners", [](Game& game) {
  ShowBanner(game, "wide", {.size = {0, 60}});
  // The anchor is a fraction of the screen: 0 across and 0.5 along the other axis put this banner
  // at the middle of a side edge, and {1, 1} below means a corner.
  ShowBanner(game, "upright", {.anchor = {0, 0.5f}, .size = {158, 216}});
  ShowBanner(game, "small", {.anchor = {1, 1}});
});

SCREEN("Device/checkout", [](Game& game) {
  game.Step();
  DeviceScreen::Show("device/purchase", DeviceScreen::Layer::Cards)
      ->SetText("heading", "A basket of coins")
      .SetText("price", "$4.99");
});

SCREEN("Device/permission", [](Game& game) {
  game.Step();
  Permissions::Current().Request(Permission::Notifications);
});

SCREEN("Device/toast", [](Game& game) {
  game.Step();
  DeviceScreen::Toast("Your lives are back", "All five hearts are waiting for you in the manor.", "icon/bell");
  game.Advance(1);
  // Ends the tweens below the toast after one second, so that they can't move it any further
  // before the picture is taken.
  Tween::KillBelow(game.Find("DeviceToast"));
});

SCREEN("Device/share", [](Game& game) {
  game.Step();
  Sharing::Current().Share(
      {.subject = "Play with me!", .text = "Join my team and we will both get a gift. My code is 1057."});
});

SCREEN("Device/review", [](Game& game) {
  game.Step();
  Reviews::Current().Request();
});

SCREEN("Device/sign-in", [](Game& game) {
  GameSteps::GoHome(game);
  Cloud::GetAccounts()->SignIn({"Hearth"});
});

SCREEN("Device/password", [](Game& game) {
  GameSteps::GoHome(game);
  PasswordDialog::Open({});
  game.Tap("SignIn/other");
});
