#include "engine/time/Animated.h"

#include <algorithm>

#include "engine/objects/GameObject.h"
#include "engine/objects/PerApp.h"
#include "engine/time/Clock.h"

namespace {

// All objects between Stir and Rest, in the order of their Stir. Rest puts null in an object's place, so that
// AdvanceAll can go on while the list changes.
PerApp<std::vector<Animated*>> advancing;

}  // namespace

void Animated::StartAdvancing() {
  if (place != kResting) return;
  place = int(advancing->size());
  advancing->push_back(this);
}

void Animated::StopAdvancing() {
  if (place == kResting) return;
  std::vector<Animated*>* const all = advancing.IfMade();
  if (all && place < int(all->size()) && (*all)[place] == this) (*all)[place] = nullptr;
  place = kResting;
}

void Animated::AdvanceAll() {
  std::vector<Animated*>& all = *advancing;
  const float scaledSeconds = Clock::Delta();
  const float realSeconds = Clock::UnscaledDelta();
  for (size_t i = 0, count = all.size(); i < count; ++i) {
    Animated* const one = all[i];
    if (!one || !one->host.IsAlive()) continue;
    one->Advance((one->unscaled ? realSeconds : scaledSeconds) * std::max(one->speed, 0.0f));
  }

  if (std::erase(all, nullptr) == 0) return;
  for (size_t i = 0; i < all.size(); ++i) all[i]->place = int(i);
}

std::vector<std::string> Animated::Unsettled() {
  std::vector<std::string> paths;
  for (const Animated* const one : *advancing) {
    if (!one || !one->host.IsRunning()) continue;
    const bool stands = one->speed <= 0 || (!one->unscaled && Clock::Scale() == 0);
    if (!stands && !one->IsSettled()) paths.push_back(one->host.Object().Path());
  }
  return paths;
}
