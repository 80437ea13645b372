#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/deeds/ChatTexts.h"

struct LBUserDetail;

// One chat message. Its sender and its second identify it: it is the field "<second>" = "<kind>:<text>" of the sender's
// document in the team's chat.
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

  // An empty text message of this second.
  MessageTypesClass();
  // A notice makes its own text from the name.
  MessageTypesClass(std::string teamId, std::string userId, std::string username, int64_t messagetime,
                    MessageType messageType, std::string message);
  // What that player says in this second, with the text as it is given.
  static MessageTypesClass From(const LBUserDetail& sender, std::string teamId, MessageType kind, std::string text);

  MessageType Kind() const;
  bool IsSameMessage(const MessageTypesClass& other) const;
  std::string FieldName() const { return std::to_string(Messagetime); }

  // The stored form.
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
