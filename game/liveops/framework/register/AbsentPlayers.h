#pragma once

#include <string>

// Several players may take turns on one device, which is cleared for whoever comes. What the events have stored of the
// one who leaves, and do not share with his other devices, waits in a file until he is back. So do the prizes that he
// has not seen yet, the offer that runs, and his lives, or a change there and back would fill them up.
namespace AbsentPlayers {

// By his unique id, before the device is cleared.
void Keep(const std::string& player);
// Once, and before his cloud copy is merged; does nothing for whoever has left nothing here.
void Return(const std::string& player);

}  // namespace AbsentPlayers
