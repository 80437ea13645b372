#include "engine/objects/Tracked.h"

#include <deque>

namespace {

detail::LifeSlot* firstFree = nullptr;

detail::LifeSlot* TakeSlot() {
  // This list is never freed, because static variables may still hold handles while the process ends.
  static auto* const slots = new std::deque<detail::LifeSlot>();
  if (!firstFree) return &slots->emplace_back();
  detail::LifeSlot* slot = firstFree;
  firstFree = slot->nextFree;
  return slot;
}

}  // namespace

bool Dependent::AttachTo(const Tracked* owner, bool endsWhenDeactivated) {
  Detach();
  if (!owner || !owner->IsAlive()) return false;
  this->endsWhenDeactivated = endsWhenDeactivated;
  LinkAt(&owner->dependents);
  return true;
}

void Dependent::Detach() {
  if (!link) return;
  *link = next;
  if (next) next->link = link;
  link = nullptr;
  next = nullptr;
}

void Dependent::LinkAt(Dependent** place) {
  link = place;
  next = *place;
  if (next) next->link = &next;
  *place = this;
}

Tracked::Tracked() : slot(TakeSlot()), generation(slot->generation) { slot->tracked = this; }

Tracked::~Tracked() {
  EndLife();
  EndDependents(Ending::Destroyed);
  slot->nextFree = firstFree;
  firstFree = slot;
}

void Tracked::EndLife() {
  if (IsAlive()) ++slot->generation;
}

void Tracked::EndLeases() { ++slot->useNumber; }

void Tracked::EndDependents(Ending why) {
  // First move the dependents that must end to a list of their own, the oldest first. While they end, they may attach
  // new ones to this owner, and those must go on.
  Dependent* ending = nullptr;
  for (Dependent* dependent = dependents; dependent;) {
    Dependent* const next = dependent->next;
    if (why != Ending::Deactivated || dependent->endsWhenDeactivated) {
      dependent->Detach();
      dependent->LinkAt(&ending);
    }
    dependent = next;
  }
  while (Dependent* const dependent = ending) {
    dependent->Detach();
    dependent->OnOwnerEnded(why);
  }
}

Tracked* Forever() {
  static auto* const owner = new Tracked();
  return owner;
}
