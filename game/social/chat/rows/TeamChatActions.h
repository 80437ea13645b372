#pragma once

#include "game/social/chat/MessageTypesClass.h"

// What the buttons in the rows of the team chat do. Each deed checks the message as it is stored now, and coins are
// paid only after the deed has succeeded. If it has failed, all rows are drawn again. The row and the screen may be
// gone by then.
namespace TeamChatActions {

// Sends a life to the author of this request. This costs the player no life, and earns coins.
void Help(const MessageTypesClass& request);
// Accepts the sender of this request into the team that the player leads.
void Accept(const MessageTypesClass& request);
void Claim(const MessageTypesClass& gift);
void ViewTeam(const std::string& teamId);
// Pays for lives that the player has given, and for gifts that they have claimed, if the database has stored this but
// its answer was lost. Forgets those that the database hasn't stored. Keeps them if `mayArriveLater` is true, because
// their requests may still be on the way.
void PayInterruptedClaims(bool mayArriveLater = false);

}  // namespace TeamChatActions
