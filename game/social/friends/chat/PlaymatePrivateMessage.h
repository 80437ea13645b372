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

// A row of a private chat. It deletes nothing, and follows its entry in the friendship record.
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
  // The row's entry in the held friendship record, if it is still there.
  GameFriendChatData* HeldEntry() const;
  void FollowEntry();
  // A request that his own help has filled reads "Sent".
  void MarkOwnHelp(const std::string& text);

  std::vector<MessageType> RequiredMessages;
};
