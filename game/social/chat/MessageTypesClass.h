#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/deeds/ChatTexts.h"

struct LBUserDetail;

// One message of the team chat. It is stored in its sender's document, in a field that is named after the second:
// "1767225600" = "ChatType:Hello". Sender and second together identify it.
struct MessageTypesClass {
  static constexpr char StartNewTeamType_str[] = "StartNewTeamType";
  static constexpr char JoinedTeamType_str[] = "JoinedTeamType";
  static constexpr char ChatType_str[] = "ChatType";
  static constexpr char RequestingHeartType_str[] = "RequestingHeartType";
  static constexpr char EmojiType_str[] = "EmojiType";
  static constexpr char HelpType_str[] = "HelpType";
  static constexpr char Typing_str[] = "Typing";
  static constexpr char TeamID_Path[] = "TeamID";
  static constexpr char UserID_Path[] = "UserID";
  static constexpr char Username_Path[] = "Username";
  static constexpr char Messagetime_Path[] = "Messagetime";
  static constexpr char Messagetype_Path[] = "Messagetype";
  static constexpr char Message_Path[] = "Message";

  // Creates an empty text message with the current time.
  MessageTypesClass();
  // For a notice, `message` is ignored. Its text is made from the name, for example "Ann joined the Team".
  MessageTypesClass(std::string teamId, std::string userId, std::string username, int64_t messagetime,
                    MessageType messageType, std::string message);
  // Returns a message from this player with the current time. Unlike the constructor, it keeps `text` for a notice too.
  static MessageTypesClass From(const LBUserDetail& sender, std::string teamId, MessageType kind, std::string text);

  MessageType Kind() const;
  bool IsSameMessage(const MessageTypesClass& other) const;
  std::string FieldName() const { return std::to_string(Messagetime); }

  // Returns the field that the database stores.
  Fields ToDictionary_NewTandrel() const;
  Fields ToDictionary() const;
  std::string GetMessageString_NewTandrel() const;
  std::string ToString() const;
  bool operator==(const MessageTypesClass&) const = default;
  bool Equals(const MessageTypesClass& other) const { return *this == other; }

  std::string UserID;
  std::string Username;
  std::string TeamID;
  // Unix seconds.
  int64_t Messagetime = 0;
  std::string Messagetype = ChatType_str;
  std::string Message;
};

using MessagePtr = std::shared_ptr<MessageTypesClass>;
using MessageList = std::vector<MessagePtr>;

MessagePtr ToRecord(const StoredMessage& stored, const std::string& teamId, const LBUserDetail& sender);
