#pragma once

#include <string>

// The private teams that the player has asked, on this device, to take him in. A leader who declines only takes the
// request away; so whoever has asked hears of it here, once, as soon as he is at home.
namespace TeamRequests {

// Notes that the player's request stands in that team's chat now.
void Note(const std::string& teamId);
// From home on. Goes on where it is followed already.
void Follow();

}  // namespace TeamRequests
