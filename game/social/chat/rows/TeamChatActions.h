#pragma once

#include "game/social/chat/MessageTypesClass.h"

// What the buttons of a team chat's rows do. Each decides on the message as it is stored now, pays only when its write
// has gone through, and has the rows drawn again when it has not. None needs the row or the screen to stay.
namespace TeamChatActions {

// Gives a life, which costs none and earns coins.
void Help(const MessageTypesClass& request);
// Takes the sender into the team that the player leads.
void Accept(const MessageTypesClass& request);
void Claim(const MessageTypesClass& gift);
void ViewTeam(const std::string& teamId);
// For helps and claims that the database has taken without this game having heard of it.
void PayInterruptedClaims();

}  // namespace TeamChatActions
