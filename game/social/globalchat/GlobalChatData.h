#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/social/chat/MessageTypesClass.h"

template <class T>
class Description;

// One entry of the global chat: the field "<second>" of its sender's document, as JSON.
struct GlobalChatData {
  static void Describe(Description<GlobalChatData>& type);

  // A new entry is of this second.
  GlobalChatData();
  GlobalChatData(std::string userID, MessageType gameFriendChatMessageType, std::string data);
  // None for a field that is no entry, or that claims another sender or time than those of its place.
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

// The lives that the player was given in the global chat, as the device keeps them.
struct HeartHelpsLocalDB {
  static void Describe(Description<HeartHelpsLocalDB>& type);

  std::vector<GlobalChatData> savedHeartHelps;
  std::vector<GlobalChatData> usedHeartHelps;
};
