#pragma once

#include <string>

#include "engine/time/Routine.h"

// A pass buyer's gifts to his team that could not be given yet: there was no team, or no way to the server. They are
// stored, and given as soon as they can be.
namespace OwedTeamGifts {

// The text as it stands in the chat, without those who have claimed it.
void Add(const std::string& gift);
// Ends when nothing is owed.
Routine GiveAll();

}  // namespace OwedTeamGifts
