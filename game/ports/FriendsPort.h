#pragma once

#include <string>

#include "game/ports/Port.h"

// How the player stands with another one, who is named by his id.
class FriendsPort : public Port<FriendsPort> {
 public:
  virtual bool isInitialized() const { return false; }
  virtual bool IsFriend(const std::string& /*userId*/) const { return false; }
  virtual bool HasRequestTo(const std::string& /*userId*/) const { return false; }
  virtual bool HasRequestFrom(const std::string& /*userId*/) const { return false; }
  virtual void SendFriendRequest(const std::string& /*userId*/) {}
  virtual void RemoveFriend(const std::string& /*userId*/) {}
  // Only where there is a friendship.
  virtual void ShowChat(const std::string& /*userId*/) {}
};
