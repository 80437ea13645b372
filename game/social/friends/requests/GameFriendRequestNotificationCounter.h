#pragma once

#include "engine/objects/Component.h"

class Text;

// A badge with the number of friend requests that the player hasn't answered. With `countsMessages` it adds unread
// messages from friends, and with `countsTeamChat` those in the team chat.
class GameFriendRequestNotificationCounter final : public Component {
 public:
  static void Describe(Description<GameFriendRequestNotificationCounter>& type);

  void RefreshUI();

  void OnEnabled() override;

 private:
  Ref<GameObject> counterParent;
  Ref<Text> counterText;
  bool countsMessages = false;
  bool countsTeamChat = false;
};
