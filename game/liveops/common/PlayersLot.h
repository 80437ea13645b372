#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

// Chance that is the same on all devices of a player, also without a network: else what one of them shows him would be
// another thing on the next.
namespace PlayersLot {

// A number for each text and player; none for a guest, whose chance is his device's own.
std::optional<uint32_t> HashFor(std::string_view lot);

}  // namespace PlayersLot
