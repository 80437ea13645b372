#pragma once

#include <string>
#include <vector>

// Several players may take turns on one device, which is cleared for whoever comes. All that it has stored of the one
// who leaves waits in a file until he is back, and he finds it as if nobody else had been here.
namespace AbsentPlayers {

bool IsAny();
std::vector<std::string> All();
bool HasLeft(const std::string& player);
// By his unique id, before the device is cleared. False when the disk does not take it: then it must not be cleared.
[[nodiscard]] bool Store(const std::string& player);
// Into a store that has just been cleared, before any service reads it; nothing for whoever has left nothing here.
void Restore(const std::string& player);
// Once he is signed in here, or was deleted elsewhere.
void Forget(const std::string& player);

}  // namespace AbsentPlayers
