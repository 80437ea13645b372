/*
 * Keeps a list of takes in each LockSet, oldest first. Take appends an Entry tied to its owner and
 * returns a Lock that knows the set and the entry's id, not the entry itself. A release through
 * the Lock, a removal by key and the end of an owner all lead to Drop, which erases entries and
 * raises OnFreed when the last one goes. An id whose entry is gone matches nothing, so a late
 * release does nothing.
 */
#include "engine/objects/Lock.h"

#include <algorithm>
#include <map>

#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"

namespace {

// All LockSets, ordered by age, so that reports list them in the same order in every run.
std::map<uint64_t, LockSet*>& Sets() {
  static auto* const sets = new std::map<uint64_t, LockSet*>();
  return *sets;
}

uint64_t lastSet = 0;

}  // namespace

class LockSet::Entry final : public Dependent {
 public:
  Entry(LockSet& set, std::string_view key, Handle owner)
      : set(set), id(++set.lastTake), key(key), owner(owner), since(Clock::Unscaled()) {}

  LockSet& set;
  const uint64_t id;
  const std::string key;
  const Handle owner;
  const double since;

 private:
  void OnOwnerEnded(Ending) override {
    // Copies the id, because Drop destroys this entry while it may still be comparing others.
    set.Drop([take = id](const Entry& entry) { return entry.id == take; });
  }
};

Lock::Lock(Lock&& other) noexcept : set(std::exchange(other.set, nullptr)), take(other.take) {}

Lock& Lock::operator=(Lock&& other) noexcept {
  if (this == &other) return *this;
  // In `lock = set.Take(key, this)`, the lock may already hold the same key, which must then stay held. So end only the
  // earlier take: Release could free the key.
  const Ref<LockSet> earlierSet = std::exchange(set, std::exchange(other.set, nullptr));
  const uint64_t earlier = std::exchange(take, other.take);
  // With takes 1 and 2 of one key, take 2 is already in the set when take 1 goes, so the set isn't
  // emptied and OnFreed isn't raised.
  if (earlierSet) earlierSet.Get()->Drop([earlier](const LockSet::Entry& entry) { return entry.id == earlier; });
  return *this;
}

void Lock::Release() {
  if (LockSet* const from = std::exchange(set, nullptr)) from->Release(take);
}

bool Lock::IsHeld() const { return set && set->Find(take); }

void Lock::Keep() { set = nullptr; }

LockSet::LockSet(std::string name, Mode mode) : name(std::move(name)), mode(mode), age(++lastSet) {
  Sets()[age] = this;
}

LockSet::~LockSet() { Sets().erase(age); }

Lock LockSet::Take(std::string_view key, Owner owner) {
  if (!owner) return {};
  takes.push_back(std::make_unique<Entry>(*this, key, owner));
  takes.back()->AttachTo(owner.Get());
  return {this, takes.back()->id};
}

void LockSet::Remove(std::string_view key) {
  const auto last = std::find_if(takes.rbegin(), takes.rend(), [&](const auto& entry) { return entry->key == key; });
  if (last != takes.rend()) Release((*last)->id);
}

void LockSet::Clear() {
  Drop([](const Entry&) { return true; });
}

bool LockSet::Has(std::string_view key) const {
  return std::ranges::any_of(takes, [&](const auto& entry) { return entry->key == key; });
}

std::vector<std::string> LockSet::Keys() const {
  std::vector<std::string> keys;
  for (const auto& entry : takes) {
    if (std::ranges::find(keys, entry->key) == keys.end()) keys.push_back(entry->key);
  }
  return keys;
}

std::vector<LockSet::Held> LockSet::Holders() const {
  std::vector<Held> holders;
  for (const auto& entry : takes) holders.push_back({entry->key, NameOf(entry->owner.Get()), entry->since});
  return holders;
}

std::vector<LockSet*> LockSet::All() {
  std::vector<LockSet*> sets;
  for (const auto& [age, set] : Sets()) sets.push_back(set);
  return sets;
}

const LockSet::Entry* LockSet::Find(uint64_t take) const {
  const auto found = std::ranges::find_if(takes, [&](const auto& entry) { return entry->id == take; });
  return found == takes.end() ? nullptr : found->get();
}

void LockSet::Release(uint64_t take) {
  const Entry* const released = Find(take);
  if (!released) return;
  // Copies the key, because Drop may destroy the released entry before it has compared the rest.
  // With takes 1 and 2 of "a", releasing 1 ends both in a Plain set, but only 1 in a Counted one.
  Drop([this, take, key = released->key](const Entry& entry) {
    return mode == Counted ? entry.id == take : entry.key == key;
  });
}

void LockSet::Drop(const std::function<bool(const Entry&)>& which) {
  const size_t dropped = std::erase_if(takes, [&](const auto& entry) { return which(*entry); });
  // Clearing an empty set raises nothing. The event comes after the erasing, so its handlers
  // already see a free set.
  if (dropped > 0 && takes.empty()) OnFreed.Raise();
}
