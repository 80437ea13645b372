#pragma once

#include <string>

// Watches the requests to join private teams that the player has sent from this device. A leader who declines only
// deletes the request. When that happens, the player is told once, as soon as the main screen is open.
namespace TeamRequests {

// Call this after the request has been written into the team's chat.
void Note(const std::string& teamId);
// Starts watching the open requests. The main screen calls this often, so requests that are already watched are
// skipped.
void Follow();

}  // namespace TeamRequests
