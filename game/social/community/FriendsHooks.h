#pragma once

// What the community's screens need from the folder `friends` when they open.
namespace FriendsHooks {

// Starts GameFriendsManager if it has not started yet.
void StartService();
void HideRequestNotice();
void HideTeammateInvite();

}  // namespace FriendsHooks
