#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <vector>

#include "engine/objects/Component.h"

enum class HeartHelpSourceChat { TEAM_CHAT, PLAYMATE_PRIVATE_CHAT, GLOBAL_CHAT };

// Identifies a received life.
struct LifeKey {
  auto operator<=>(const LifeKey&) const = default;

  HeartHelpSourceChat source = HeartHelpSourceChat::TEAM_CHAT;
  std::string sender;
  // When the life was sent, in Unix seconds.
  int64_t time = 0;
};

struct WaitingLife {
  LifeKey key;
  // Shown if the sender's public record isn't loaded.
  std::string name;
};

// Watches the three sources of lives: the team, friends and the global chat. This component belongs to the team module
// and not to the mailbox. So the number on the mail button is right before the mailbox has been opened.
class WaitingLives final : public Component {
 public:
  // Starts listening to the lives for the signed-in player, and to what the player accepts on other devices.
  static void Follow();
  // Returns the lives from all three sources that the player hasn't accepted yet. Sources that haven't started are left
  // out. Empty until AcceptedLives::IsKnown.
  static std::vector<WaitingLife> All();
  static void RemoveFromSource(const LifeKey& life);
  // Updates the mailbox, or only the number on the mail button if the mailbox was never opened. If an accepted life is
  // still at its source, removes it from there once more.
  static void Announce();

  void OnStart() override;
};
