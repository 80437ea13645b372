#pragma once

#include "engine/objects/Callback.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/services/accounts/records/TeamDetail.h"

class PopupView;

// What several team screens have in common.
namespace TeamActions {

// These two show a toast before they return false.
bool IsOnlineElseSay();
bool StillExistsElseSay(const TeamDetail& team);

// Whether the lists of teams and players are loaded and can be changed. This is only so in the main scene and with a
// network.
bool AreListsLive();
bool IsLedByPlayer(const TeamDetail& team);
void ShowLoader(bool shown);
void OpenChatTab();
// Closes all popups above the community popup. Shows the chat there, or the create tab if the player has no team.
void ReturnToCommunity();

// What the buttons do in the popups that show the player's own team.
void AskToLeave();
void Edit(PopupView& from);
void ClearChat(PopupView& from);

// Reads all members of the team, as soon as the server answers. Then corrects the loaded team's counts, and calls
// `repaired` with the team and its members. If the stored team is wrong, asks the database to correct it too.
void LoadAndRepair(const TeamPtr& team, Callback<const TeamPtr&, const std::vector<UserPtr>&> repaired);

}  // namespace TeamActions
