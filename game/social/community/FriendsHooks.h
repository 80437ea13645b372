#pragma once

// What the community's screens ask of the friends when they open.
namespace FriendsHooks {

// Without the loader, and only if it has not been started.
void StartService();
void HideRequestNotice();
void HideTeammateInvite();

}  // namespace FriendsHooks
