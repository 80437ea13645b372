#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <vector>

#include "engine/objects/Component.h"

enum class HeartHelpSourceChat { TEAM_CHAT, PLAYMATE_PRIVATE_CHAT, GLOBAL_CHAT };

// What tells one received life from another.
struct LifeKey {
  auto operator<=>(const LifeKey&) const = default;

  HeartHelpSourceChat source = HeartHelpSourceChat::TEAM_CHAT;
  std::string sender;
  // Unix seconds.
  int64_t time = 0;
};

struct WaitingLife {
  LifeKey key;
  // For a sender whose record is not loaded.
  std::string name;
};

// Follows the three sources of lives for as long as the team module lives, so that the mail counter is right before the
// mailbox has been opened.
class WaitingLives final : public Component {
 public:
  // Listens to the signed-in player's lives, and to what his other devices accept.
  static void Follow();
  // The team's, the friends', the global chat's. A source that has not started gives none.
  static std::vector<WaitingLife> All();
  static void RemoveFromSource(const LifeKey& life);
  // Tells the open mailbox, or else the counter. An accepted life that its source still holds is taken out again.
  static void Announce();

  void OnStart() override;
};
