/*
 * Folds the player's ID and the given text into one 32-bit number, letter by letter.
 */
#include "game/liveops/common/PlayersLot.h"

#include "engine/objects/Strings.h"
#include "game/services/accounts/cloudsave/DataSaveWithoutLogin.h"

std::optional<uint32_t> PlayersLot::HashFor(std::string_view lot) {
  const std::string player = DataSaveWithoutLogin::UserID();
  if (player.empty()) return std::nullopt;
  uint32_t number = 2166136261u;
  // The cast gives letters beyond ASCII the same value whether or not char is signed on a device.
  for (const char letter : Concat(player, " ", lot)) number = (number ^ uint8_t(letter)) * 16777619u;
  // The shift is done before the XOR, and carries high bits into the low ones.
  return number ^ number >> 15;
}
