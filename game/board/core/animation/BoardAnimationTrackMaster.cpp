#include "game/board/core/animation/BoardAnimationTrackMaster.h"

#include <algorithm>

#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/time/Routine.h"

REGISTER(BoardAnimationTrackMaster);

void BoardAnimationTrackMaster::CheckRegisteredAnimationsDuration::Check(std::string TrackerKey) {
  Instance->Run(Instance->WatchKey(std::move(TrackerKey)));
}

std::string BoardAnimationTrackMaster::KeyOf(const GameObject& animObj, std::string_view symbol) {
  return Concat(animObj.Id(), " ", symbol);
}

std::string BoardAnimationTrackMaster::AsignAnimation(std::string key, Owner owner) {
  Hold(key, owner).Keep();
  return key;
}

std::string BoardAnimationTrackMaster::AsignAnimation(const GameObject& animObj, std::string_view symbol) {
  return AsignAnimation(KeyOf(animObj, symbol), &animObj);
}

Lock BoardAnimationTrackMaster::Hold(std::string_view key, Owner owner) {
  Lock lock = raisedAnimations.Take(key, owner);
  if (raisedAnimations.TakeCount() > maxCounter) maxCounter = std::max(maxCounter, GetAssignedAnimaitonCount());
  return lock;
}

Lock BoardAnimationTrackMaster::Hold(const GameObject& animObj, std::string_view symbol) {
  return Hold(KeyOf(animObj, symbol), &animObj);
}

void BoardAnimationTrackMaster::ClearAgginmentsFor(std::string_view wordContainingstr) {
  for (const std::string& key : Keys()) {
    if (key.find(wordContainingstr) != std::string::npos) UnAssignAnimation(key);
  }
}

bool BoardAnimationTrackMaster::IsAnyPlayingBut(std::initializer_list<std::string_view> words) const {
  return std::ranges::any_of(Keys(), [words](const std::string& key) {
    return std::ranges::none_of(words, [&](std::string_view word) { return key.find(word) != std::string::npos; });
  });
}

std::string BoardAnimationTrackMaster::PrintAnims() const {
  std::string lines;
  for (const std::string& key : Keys()) {
    Log::Info(key);
    lines += key + "\n";
  }
  return lines;
}

Routine BoardAnimationTrackMaster::WatchKey(std::string key) {
  while (raisedAnimations.Has(key)) {
    co_await Seconds(1);
    Log::Error("AnimationStuck With", key);
  }
}
