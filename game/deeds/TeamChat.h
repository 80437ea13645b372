#pragma once

#include "engine/cloud/Deed.h"
#include "game/deeds/ChatTexts.h"

// What players do in a team's chat. A message is known by its sender and its second.
namespace TeamChat {

// In the player's own document, which is named by his id. `since` is the second of an earlier try whose answer was
// lost, or 0: what that one has left is not written again.
DeedCall Say(const std::string& team, MessageType kind, const std::string& text, int64_t since = 0);
// Whoever is in no team asks the leader of a private one to take him in.
DeedCall AskToJoin(const std::string& team);
// For his own words, for those who lead the team, and for requests that are full or whose sender has left.
DeedCall Delete(const std::string& team, const std::string& sender, int64_t second);
// The leader clears all talk and notices away.
DeedCall Clear(const std::string& team);
// Gives the sender of a request a life. Refused as "gone", "full" or "given".
DeedCall Help(const std::string& asker, int64_t second, const std::string& tryName = {});
// Takes his part of a pass buyer's gift. Tells the "coins" of it; refused as "gone" or "claimed".
DeedCall Claim(const std::string& buyer, int64_t second, const std::string& tryName = {});

// Parts of other deeds.
void DeleteKinds(Deed& deed, const std::string& chatPlace, std::initializer_list<MessageType> kinds);
void DeleteKindsOfAll(Deed& deed, const std::string& team, std::initializer_list<MessageType> kinds);
// What becomes of his words there.
void Leave(Deed& deed, const std::string& team, const std::string& player, bool isRemoved = false);
void End(Deed& deed, const std::string& team);

}  // namespace TeamChat

// The notices that a team's deeds leave in its chat, each in the document of the player whom it is about.
namespace MessageSendHalper {

void SendCreateTeamMessage(Deed& deed, const std::string& player, const std::string& team);
void SendJoinedMessage(Deed& deed, const std::string& player, const std::string& team);
void SendLeftTeamMessage(Deed& deed, const std::string& player, const std::string& team, bool isRemoved);
void SendJoinRequest(Deed& deed, const std::string& player, const std::string& team);
void SendModifyTeamMessage(Deed& deed, const std::string& player, const std::string& team);
void SendPromoteMessage(Deed& deed, const std::string& player, const std::string& team);
void SendDemoteMessage(Deed& deed, const std::string& player, const std::string& team);

}  // namespace MessageSendHalper
