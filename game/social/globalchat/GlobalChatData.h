#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/social/chat/MessageTypesClass.h"

template <class T>
class Description;

// One message of the global chat. It is stored as JSON in its sender's document, in a field that is named after the
// second.
struct GlobalChatData {
  static void Describe(Description<GlobalChatData>& type);

  // These two create a message with the current time.
  GlobalChatData();
  GlobalChatData(std::string userID, MessageType gameFriendChatMessageType, std::string data);
  // Reads a message from the field `name` of a sender's document. Returns nullopt if the field holds none, or one that
  // names another sender or time.
  static std::optional<GlobalChatData> Read(std::string_view documentId, std::string_view name,
                                            const FieldValue& value);

  bool Is(MessageType kind) const { return chatMessageType == int(kind); }
  bool IsAt(std::string_view sender, int64_t time) const { return chatTime == time && chatUserID == sender; }
  bool operator==(const GlobalChatData&) const = default;
  bool IsEqual(const GlobalChatData& gameFriendChatDataToCompare) const { return *this == gameFriendChatDataToCompare; }
  std::string FieldName() const { return std::to_string(chatTime); }
  Fields ToField() const;

  std::string chatUserID;
  // Unix seconds.
  int64_t chatTime = 0;
  int chatMessageType = 0;
  std::string chatMessage;
};

// Lives that the player was given in the global chat, as stored on the device. Earlier versions of the game sent them
// as messages of the kind HelpType. Now a given life goes into the mailbox.
struct HeartHelpsLocalDB {
  static void Describe(Description<HeartHelpsLocalDB>& type);

  std::vector<GlobalChatData> savedHeartHelps;
  std::vector<GlobalChatData> usedHeartHelps;
};
