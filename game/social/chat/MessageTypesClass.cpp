#include "game/social/chat/MessageTypesClass.h"

#include "engine/cloud/Document.h"
#include "engine/objects/Strings.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/ports/ServerClockPort.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/social/chat/ChatHandler.h"

namespace {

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

int64_t FirstFreeSecond(const Document& document, int64_t wanted) {
  while (document.Has(Concat(wanted))) ++wanted;
  return wanted;
}

MessageType MessageTypesClass::Kind() const { return ChatHandler::GetMessageTypeFromString(Messagetype); }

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

std::optional<StoredMessage> StoredMessage::Read(std::string_view name, const FieldValue& value) {
  const std::optional<long long> time = KovrinExtensionsMethods::TryParseLong(name);
  const std::string stored = value.Text();
  const size_t colon = stored.find(':');
  if (!time || colon == std::string::npos) return std::nullopt;
  return StoredMessage{*time, ChatHandler::GetMessageTypeFromString(stored.substr(0, colon)), stored.substr(colon + 1)};
}

MessagePtr StoredMessage::ToRecord(const std::string& teamId, const LBUserDetail& sender) const {
  return std::make_shared<MessageTypesClass>(teamId, sender.ID, sender.DisplayName, time, kind, text);
}
