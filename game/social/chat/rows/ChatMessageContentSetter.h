#pragma once

#include <vector>

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"
#include "engine/time/Promise.h"
#include "game/social/chat/MessageTypesClass.h"

class Text;
struct GameFriendChatData;
struct GlobalChatData;

struct MessageShowInformation {
  bool canShowMessage = false;
  // The y is the row's height.
  Vec2 sizeDelta;
};

struct ChatMessageHeightMap {
  static void Describe(Description<ChatMessageHeightMap>& type);

  MessageType chatMessageType = MessageType::ChatType;
  // Without the text, where that is measured.
  Vec2 chatMessageSizeDelta;
};

// Says whether the player sees a message, and how high its row is. A "no" holds for the moment only: senders get
// loaded and leaders change, so ask again.
class ChatMessageContentSetter final : public Component {
 public:
  static void Describe(Description<ChatMessageContentSetter>& type);
  // The verdict alone, which costs no measuring.
  static bool CanShow(const MessageTypesClass& data);

  MessageShowInformation GetChatMessageShowInformation(const MessageTypesClass& data);
  MessageShowInformation GetChatMessageShowInformation(const GlobalChatData& data);
  // Reads an inviting team that is not known yet; else it has answered on return.
  Promise<MessageShowInformation> GetChatMessageShowInformation(const GameFriendChatData& data);

 private:
  MessageShowInformation OutsideTeams(const std::string& sender, int kindNumber, const std::string& text);
  Vec2 SizeOf(MessageType kind, std::string_view measured = {});

  std::vector<ChatMessageHeightMap> chatMessageHeightMaps;
  // As wide as a balloon's text may be, and in its style.
  Ref<Text> textSet;
};
