#include "tools/driver/Rooms.h"
#include "tools/driver/Screens.h"

namespace {

const bool kRoomScreens = [] {
  constexpr const char* kRooms[] = {"parlour", "kitchen", "music-room", "winter-garden", "attic"};
  constexpr std::pair<const char*, int> kRenewedThings[] = {{"wreck", 0}, {"half", 3}, {"finished", 7}};
  for (int episode = 1; episode <= int(std::size(kRooms)); ++episode) {
    const int look = 1 + episode % 3;
    for (const auto& [stage, renewed] : kRenewedThings) {
      Screens::Add(Concat("Room/", kRooms[episode - 1], "-", stage), [=](Game& game) {
        Manor::GoHome(game);
        Rooms::Open(game, episode);
        Rooms::Furnish(game, renewed, look);
      });
    }
  }
  return true;
}();

}  // namespace
