#pragma once

#include "game/deeds/GameFriendsRecords.h"
#include "game/social/chat/rows/MainMessage.h"

struct PlayMatesChatInifiniteScrollData final : InfiniteScrollData {
  PlayMatesChatInifiniteScrollData() = default;
  PlayMatesChatInifiniteScrollData(std::string friendshipId, GameFriendChatData entry)
      : gameFriendShipId(std::move(friendshipId)), gameFriendsChatData(std::move(entry)) {}

  std::string gameFriendShipId;
  GameFriendChatData gameFriendsChatData;
};

// A row of a private chat. It shows changes of its message, such as a new count in a request for lives. Unlike in the
// team chat, messages can't be deleted.
class PlaymatePrivateMessage final : public MainMessage {
 public:
  static void Describe(Description<PlaymatePrivateMessage>& type);

  void UpdateData(const ScrollDataPtr& data) override;
  void HelpBtnClick() override;
  Routine SendHelpAndRequestMessage() override;
  void DestroyMsg() override;
  bool CanDeleteMessage() override { return false; }
  bool CheckForDeleteUserIfLeft() override { return false; }

  void OnEnabled() override;

 private:
  PlayMatesChatInifiniteScrollData* Item() const;
  // Returns the row's message from GameFriendsManager, or null if the message has been deleted.
  GameFriendChatData* HeldEntry() const;
  void FollowEntry();
  // Labels the button of a friend's request for lives "Sent" if the player has already helped.
  void MarkOwnHelp(const std::string& text);

  std::vector<MessageType> RequiredMessages;
};
