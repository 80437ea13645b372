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
  // `y` is the row's height.
  Vec2 sizeDelta;
};

struct ChatMessageHeightMap {
  static void Describe(Description<ChatMessageHeightMap>& type);

  MessageType chatMessageType = MessageType::ChatType;
  // `y` is the row's height. If the text can have several lines, its own height is measured and added.
  Vec2 chatMessageSizeDelta;
};

// Decides whether the player sees a message, and how high its row is. Don't remember that a message is hidden: it can
// become visible when its sender's record is loaded, or when the player becomes the team's leader.
class ChatMessageContentSetter final : public Component {
 public:
  static void Describe(Description<ChatMessageContentSetter>& type);
  // Only says whether the message is shown. This is fast, because no text is measured.
  static bool CanShow(const MessageTypesClass& data);

  MessageShowInformation GetChatMessageShowInformation(const MessageTypesClass& data);
  MessageShowInformation GetChatMessageShowInformation(const GlobalChatData& data);
  // If the message invites the player to a team that is not loaded, reads the team first. Otherwise the promise is
  // already resolved on return.
  Promise<MessageShowInformation> GetChatMessageShowInformation(const GameFriendChatData& data);

 private:
  MessageShowInformation OutsideTeams(const std::string& sender, int kindNumber, const std::string& text);
  Vec2 SizeOf(MessageType kind, std::string_view measured = {});

  std::vector<ChatMessageHeightMap> chatMessageHeightMaps;
  // A hidden label that measures the texts. It has the style of a message, and the maximum width of a text in a speech
  // balloon.
  Ref<Text> textSet;
};
