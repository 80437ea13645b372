#include "game/social/friends/sharing/InviteFriendsNativeShare.h"

#include "engine/device/Sharing.h"
#include "engine/objects/Log.h"
#include "engine/run/Device.h"
#include "engine/ui/Terms.h"
#include "game/core/globals/Links.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"

namespace {

void ShareWithStoreAddress(std::string subject, const std::string& text, std::string app = {},
                           Callback<bool> closed = {}) {
  const SharedItem item{
      .subject = std::move(subject), .text = text + "\n" + InviteFriendsNativeShare::Share_Subject_URL(), .app = app};
  Sharing::Current().Share(item).Then(Forever(), [app, closed](bool shared) {
    Log::Info("Share result: ", shared ? "Shared" : "NotShared", ", selected app: ", app);
    closed(shared);
  });
}

}  // namespace

std::string InviteFriendsNativeShare::Share_Subject_URL() {
  return Device::Current().platform == Platform::IOS ? Links::AppleStore() : Links::PlayStore();
}

void InviteFriendsNativeShare::InviteFriendsThroughNativeShare(Callback<bool> closed) {
  ShareWithStoreAddress(Terms::Get(Share_Subject), Terms::Get(Share_Subject_Text), "", std::move(closed));
}

void InviteFriendsNativeShare::InviteFriendsThroughFBMessenger() {
  ShareWithStoreAddress(Terms::Get(Share_Subject), Terms::Get(Share_Subject_Text),
                        Sharing::Current().HasApp(FB_Messenger_Package_Name) ? FB_Messenger_Package_Name : "");
}

void InviteFriendsNativeShare::ShareStreakScoreWithFriendsThroughNativeShare() {
  ShareWithStoreAddress(Terms::Get("Win Streak"),
                        Terms::Get("I've passed {0} levels in a row", {SPrefs::GetInt(DBKeys::StreakCount)}));
}
