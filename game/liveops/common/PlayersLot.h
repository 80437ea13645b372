#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

// Random choices that are the same on all devices of a player, even without a network. Otherwise each device would
// offer another gift of the day, for example.
namespace PlayersLot {

// Returns a number that depends only on the player and this text. Null for players without an account; draw at random
// for them.
std::optional<uint32_t> HashFor(std::string_view lot);

}  // namespace PlayersLot
