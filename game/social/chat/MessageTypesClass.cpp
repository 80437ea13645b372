/*
 * Builds chat messages and converts them between records and the form in which the database stores
 * them. A new message takes its time from the server clock, while ToRecord keeps the stored second
 * and takes the team and sender from its arguments. For some kinds the constructor makes the text
 * itself, so From and ToRecord set `Message` again afterwards where a given text must stay.
 */
#include "game/social/chat/MessageTypesClass.h"

#include "engine/objects/Strings.h"
#include "game/ports/ServerClockPort.h"
#include "game/services/accounts/records/LBUserDetail.h"

namespace {

// Returns null for kinds whose text comes from the caller. PromoteType and DemoteType are among
// them.
const char* NoticeEnding(MessageType kind) {
  switch (kind) {
    case MessageType::StartNewTeamType: return " has started a new Team";
    case MessageType::JoinedTeamType: return " joined the Team";
    case MessageType::Typing: return " is Typing";
    case MessageType::LeaveType: return " has left the Team";
    case MessageType::RequestToJoinTeamType: return " wants to join the Team";
    case MessageType::ModifyTeamType: return " has modify the Team";
    default: return nullptr;
  }
}

}  // namespace

MessageTypesClass::MessageTypesClass() : Messagetime(ServerClockPort::Get().CloudTime().Unix()) {}

// Members are initialised in the order of their declaration, so `Username` is already set when
// `Message` is built from it. The parameter `username` has been moved from by then and must not be
// used there.
MessageTypesClass::MessageTypesClass(std::string teamId, std::string userId, std::string username, int64_t messagetime,
                                     MessageType messageType, std::string message)
    : UserID(std::move(userId)),
      Username(std::move(username)),
      TeamID(std::move(teamId)),
      Messagetime(messagetime),
      Messagetype(EnumName(messageType)),
      Message(NoticeEnding(messageType) ? Username + NoticeEnding(messageType) : std::move(message)) {}

MessageTypesClass MessageTypesClass::From(const LBUserDetail& sender, std::string teamId, MessageType kind,
                                          std::string text) {
  MessageTypesClass message(std::move(teamId), sender.ID, sender.DisplayName, ServerClockPort::Get().CloudTime().Unix(),
                            kind, "");
  message.Message = std::move(text);
  return message;
}

MessageType MessageTypesClass::Kind() const { return MessageTypeOf(Messagetype); }

// The text is not compared, so a message still matches after its text has changed. operator==
// compares the text, the name and the team as well.
bool MessageTypesClass::IsSameMessage(const MessageTypesClass& other) const {
  return Messagetime == other.Messagetime && UserID == other.UserID && Messagetype == other.Messagetype;
}

Fields MessageTypesClass::ToDictionary_NewTandrel() const { return {{FieldName(), Concat(Messagetype, ":", Message)}}; }

Fields MessageTypesClass::ToDictionary() const {
  return {{TeamID_Path, TeamID},           {UserID_Path, UserID},           {Username_Path, Username},
          {Messagetime_Path, Messagetime}, {Messagetype_Path, Messagetype}, {Message_Path, Message}};
}

std::string MessageTypesClass::GetMessageString_NewTandrel() const {
  return Concat("Key[", Messagetime, "] , Value[", Messagetype, ":", Message, "]");
}

std::string MessageTypesClass::ToString() const {
  return Concat("<color=yellow>TeamID:", TeamID, " , UserID:", UserID, " , Username:", Username,
                " , Messagetime:", Messagetime, " , Messagetype:", Messagetype, " , message:", Message, "</color>");
}

MessagePtr ToRecord(const StoredMessage& stored, const std::string& teamId, const LBUserDetail& sender) {
  const auto record =
      std::make_shared<MessageTypesClass>(teamId, sender.ID, sender.DisplayName, stored.time, stored.kind, stored.text);
  // For a kind with a NoticeEnding, the constructor has just replaced the stored text. A notice
  // about a removal must keep its own words, or it would read as if the player had acted alone,
  // for example "Ann has left the Team".
  if (stored.text.ends_with(kRemovedFromTeam)) record->Message = stored.text;
  return record;
}
