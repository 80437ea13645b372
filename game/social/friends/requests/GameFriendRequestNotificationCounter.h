#pragma once

#include "engine/objects/Component.h"

class Text;

// A badge with the number of requests that wait for the player's answer; with `countsMessages` also of what his friends
// have written to him since he last looked, with `countsTeamChat` of what his team has.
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
