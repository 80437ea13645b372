#pragma once

#include "engine/objects/Callback.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/services/accounts/records/TeamDetail.h"

class PopupView;

// What several of the team's screens do alike.
namespace TeamActions {

// IsOnline and StillExists say in a toast what is missing.
bool IsOnline();
bool StillExists(const TeamDetail& team);

// Whether the lists of teams and players may be used and changed.
bool AreListsLive();
bool IsLedByPlayer(const TeamDetail& team);
void ShowLoader(bool shown);
void OpenChatTab();
// Closes the stacked popups, and shows the chat of the player's team or the create tab.
void ReturnToCommunity();

// The buttons of the popups that show the player's own team.
void AskToLeave();
void Edit(PopupView& from);
void ClearChat(PopupView& from);

// Reads the members that the team lists. Only when all could be read, it sets the loaded record right by them, has the
// stored one set right if need be, and calls back with the record and its members.
void LoadAndRepair(const TeamPtr& team, Callback<const TeamPtr&, const std::vector<UserPtr>&> repaired);

}  // namespace TeamActions
