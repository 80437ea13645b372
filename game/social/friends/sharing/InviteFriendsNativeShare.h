#pragma once

#include <string>

#include "engine/objects/Callback.h"

// Opens the device's sharing sheet with an invitation or with the player's streak. `Share_Subject` and
// `Share_Subject_Text` are text keys.
namespace InviteFriendsNativeShare {

inline constexpr char Share_Subject[] = "friends.share.subject";
inline constexpr char Share_Subject_Text[] = "friends.share.text";
inline constexpr char FB_Messenger_Package_Name[] = "com.facebook.orca";
// Returns the address of the game's page in this device's app store.
std::string Share_Subject_URL();

// `closed` is called when the player has closed the sheet. It gets true if the invitation was sent.
void InviteFriendsThroughNativeShare(Callback<bool> closed = {});
// Sends the invitation through the social network's messenger. If that isn't installed, opens the sharing sheet.
void InviteFriendsThroughFBMessenger();
void ShareStreakScoreWithFriendsThroughNativeShare();

}  // namespace InviteFriendsNativeShare
