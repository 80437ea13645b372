#pragma once

#include <string>

#include "engine/time/Promise.h"
#include "game/ports/Port.h"

// How the player stands with another one, who is named by his id.
class FriendsPort : public Port<FriendsPort> {
 public:
  virtual bool isInitialized() const { return false; }
  virtual bool IsFriend(const std::string& /*userId*/) const { return false; }
  virtual bool HasRequestTo(const std::string& /*userId*/) const { return false; }
  virtual bool HasRequestFrom(const std::string& /*userId*/) const { return false; }
  // A change of a friendship shows at once, is taken back when it fails, and answers whether it was written.
  [[nodiscard]] virtual Promise<bool> SendFriendRequest(const std::string& /*userId*/) {
    return Promise<bool>::Done(false);
  }
  [[nodiscard]] virtual Promise<bool> RemoveFriend(const std::string& /*userId*/) { return Promise<bool>::Done(false); }
  // Only where there is a friendship.
  virtual void ShowChat(const std::string& /*userId*/) {}
};
