#pragma once

#include "engine/cloud/Deed.h"
#include "game/deeds/ChatTexts.h"

// Deeds in a team's chat. A message is identified by its sender and the second at which it was sent.
namespace TeamChat {

// Sends a message to the player's team. If the answer to an earlier try was lost, `since` is the second of that try,
// otherwise 0. A message that the earlier try has stored is not stored again.
DeedCall Say(const std::string& team, MessageType kind, const std::string& text, int64_t since = 0);
// Asks the leader of a private team to admit the player.
DeedCall AskToJoin(const std::string& team);
// Deletes a message. Players can delete what they have written, and the leader and the co-leader can delete all
// messages. Every member can delete a request for lives that is full or whose sender has left.
DeedCall Delete(const std::string& team, const std::string& sender, int64_t second);
// Deletes what the members have written, and most notices. Gifts, requests for lives and requests to join stay. Only
// for the leader.
DeedCall Clear(const std::string& team);
// Sends a life to the author of a request for lives. For `tryName` see PlayerDeeds::FieldOfTry. Refused as:
//   "gone": the request was deleted.
//   "given": the player has already given a life for it today.
//   "full": the request has all its lives, or its author's mailbox has no room.
DeedCall Help(const std::string& asker, int64_t second, const std::string& tryName = {});
// Claims the player's share of a pass buyer's gift. The answer contains "coins", the number of coins to pay. Refused as
// "gone" or "claimed".
DeedCall Claim(const std::string& buyer, int64_t second, const std::string& tryName = {});

// The functions from here on are not deeds of their own. Other deeds call them.
void DeleteKinds(Deed& deed, const std::string& chatPlace, std::initializer_list<MessageType> kinds);
void DeleteKindsOfAll(Deed& deed, const std::string& team, std::initializer_list<MessageType> kinds);
// Adds the notice that the player has left or was removed, and deletes the player's requests for lives. The other
// messages stay until too many players have left after this one.
void OnMemberLeft(Deed& deed, const std::string& team, const std::string& player, bool isRemoved = false);
void End(Deed& deed, const std::string& team);

}  // namespace TeamChat

// The notices that deeds write into a team's chat. Each one is stored in the document of the player whom it is about.
namespace MessageSendHalper {

void SendCreateTeamMessage(Deed& deed, const std::string& player, const std::string& team);
void SendJoinedMessage(Deed& deed, const std::string& player, const std::string& team);
void SendLeftTeamMessage(Deed& deed, const std::string& player, const std::string& team, bool isRemoved);
void SendJoinRequest(Deed& deed, const std::string& player, const std::string& team);
void SendModifyTeamMessage(Deed& deed, const std::string& player, const std::string& team);
void SendPromoteMessage(Deed& deed, const std::string& player, const std::string& team);
void SendDemoteMessage(Deed& deed, const std::string& player, const std::string& team);

}  // namespace MessageSendHalper
