#pragma once

#include <string>

#include "engine/objects/Callback.h"

// What the player passes on through the device's sharing sheet. The texts are terms.
namespace InviteFriendsNativeShare {

inline constexpr char Share_Subject[] = "friends.share.subject";
inline constexpr char Share_Subject_Text[] = "friends.share.text";
inline constexpr char FB_Messenger_Package_Name[] = "com.facebook.orca";
// The game's page in this platform's store.
std::string Share_Subject_URL();

// `closed` runs when the sheet has gone, and hears whether the invitation went out.
void InviteFriendsThroughNativeShare(Callback<bool> closed = {});
// Straight to that app where it is installed.
void InviteFriendsThroughFBMessenger();
void ShareStreakScoreWithFriendsThroughNativeShare();

}  // namespace InviteFriendsNativeShare
