#pragma once

#include <string>
#include <vector>

// Several players can take turns on one device. The local store holds only the present player's data. What the device
// has stored of the others waits in a file, and is restored when they sign in again.
namespace AbsentPlayers {

bool IsAny();
std::vector<std::string> All();
bool HasLeft(const std::string& player);
// Stores all data of the player who leaves, under their unique id. Call this before you clear the device. Returns false
// if the data could not be written: then don't clear the device.
[[nodiscard]] bool Store(const std::string& player);
// Restores what this player has left on the device, if anything. Call this right after the device was cleared, before
// any service reads the local store.
void Restore(const std::string& player);
// Deletes what this player has left here. Call this once they are signed in again, or have been deleted.
void Forget(const std::string& player);

}  // namespace AbsentPlayers
