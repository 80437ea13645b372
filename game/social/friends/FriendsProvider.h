#pragma once

#include "engine/objects/Tracked.h"
#include "game/ports/FriendsPort.h"

// Lets lower layers, such as the profile, ask about friends, send requests and open chats.
class FriendsProvider final : public Tracked, public FriendsPort {
 public:
  FriendsProvider() { Provide(this); }

  bool isInitialized() const override;
  bool IsFriend(const std::string& userId) const override;
  bool HasRequestTo(const std::string& userId) const override;
  bool HasRequestFrom(const std::string& userId) const override;
  Promise<bool> SendFriendRequest(const std::string& userId) override;
  Promise<bool> RemoveFriend(const std::string& userId) override;
  void ShowChat(const std::string& userId) override;
};
