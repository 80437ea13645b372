#pragma once

// What the community's screens ask of the friends when they open.
namespace FriendsHooks {

// Without the loader, and only if it has not been started.
void StartService();
void HideRequestNotice();
void HideTeammateInvite();
// As if he had pressed its button beside the team's chat.
void ShowTeammateInvite();

}  // namespace FriendsHooks
