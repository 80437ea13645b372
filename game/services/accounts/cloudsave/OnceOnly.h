#pragma once

#include <vector>

#include "engine/cloud/Document.h"
#include "engine/time/Promise.h"

// Syncs what a player can buy or get only once, such as passes or the coins for allowing reminders. A full merge may
// have to wait, for example while the window is open in which the player has just paid. This sync never waits, and
// leaves everything else in the cloud save unread.
namespace OnceOnly {

// True if there is a network, and this device has read the player's cloud save before. The player need not be signed in
// any more.
bool CanSync();
// Writes this device's purchases to the cloud save, even if it contains unread work of another device. Returns false if
// that failed.
Promise<bool> Upload();
// Reads the other devices' purchases. Call this before the player pays or gets a one-time gift. Finishes after 3
// seconds at the latest, even without an answer.
Promise<> Download();
// Takes the purchases from documents that are already loaded.
void Take(const std::vector<Document>& copy);

}  // namespace OnceOnly
