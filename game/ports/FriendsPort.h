#pragma once

#include <string>

#include "engine/time/Promise.h"
#include "game/ports/Port.h"

// The player's friends and friend requests. Other players are named by their ids.
class FriendsPort : public Port<FriendsPort> {
 public:
  virtual bool isInitialized() const { return false; }
  virtual bool IsFriend(const std::string& /*userId*/) const { return false; }
  virtual bool HasRequestTo(const std::string& /*userId*/) const { return false; }
  virtual bool HasRequestFrom(const std::string& /*userId*/) const { return false; }
  // These two show the change at once, and take it back if it cannot be stored. Their promise tells whether it was
  // stored.
  [[nodiscard]] virtual Promise<bool> SendFriendRequest(const std::string& /*userId*/) {
    return Promise<bool>::Done(false);
  }
  [[nodiscard]] virtual Promise<bool> RemoveFriend(const std::string& /*userId*/) { return Promise<bool>::Done(false); }
  // Opens the chat with a friend. Does nothing for other players.
  virtual void ShowChat(const std::string& /*userId*/) {}
};
