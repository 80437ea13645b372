#pragma once

#include <string>

// Several players may take turns on one device, which is cleared for whoever comes. What the events have stored of the
// one who leaves waits in a file until he is back, so that his race and his hunt go on where he left them. So do his
// lives, or a change there and back would fill them up.
namespace AbsentPlayers {

// By his unique id, before the device is cleared.
void Keep(const std::string& player);
// Once; does nothing for whoever has left nothing here.
void Return(const std::string& player);

}  // namespace AbsentPlayers
