#pragma once

#include <string>
#include <vector>

#include "game/liveops/framework/register/LiveEvents.h"

// What was paid while the player did not look, until he has been shown it. It goes along to his other devices, and the
// one that he opens next tells him.
namespace KeptPayments {

struct Unshown {
  LiveEvent::Rewards rewards;
  // The terms of what has paid.
  std::vector<std::string> sources;
};

void Note(const LiveEvent::Rewards& paid, const std::string& source);
// Without what he has had on another device before.
Unshown All();
// He has been shown all.
void Forget();

// Its name among the events' records in the cloud copy.
inline constexpr char kRecord[] = "KeptPayments";
std::string Record();
bool HasChanged(const std::string& known);
void Join(const std::string& theirs, const std::string& known);

}  // namespace KeptPayments
