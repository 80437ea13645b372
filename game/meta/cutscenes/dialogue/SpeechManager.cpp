/*
 * Loads the collection of remarks and picks a random one among those that fit a condition.
 */
#include "game/meta/cutscenes/dialogue/SpeechManager.h"

#include "engine/files/Assets.h"
#include "engine/time/Random.h"

const SpeechBubble* SpeechManager::FindRandomGroupByType(SpeechBubbleType type) const {
  return FindRandomGroup([type](const SpeechBubble& group) { return group.Type == type; });
}

const SpeechBubble* SpeechManager::FindRandomGroup(const std::function<bool(const SpeechBubble&)>& predicate) const {
  std::vector<const SpeechBubble*> fitting;
  // Collects pointers to the groups and not copies, so the result is valid only as long as the
  // present collection stays unchanged.
  for (const SpeechBubble& group : SpeechBalloonCollection->SpeechBubble) {
    if (predicate(group)) fitting.push_back(&group);
  }
  return fitting.empty() ? nullptr : Random::Pick(fitting);
}

Routine SpeechManager::PreloadAssets() {
  // If loading gives null, the collection from before stays, at first an empty one. This keeps the
  // pointer usable for the searches.
  if (auto loaded = Assets::Load<::SpeechBalloonCollection>("_sources/collections/SpeechBubbles")) {
    SpeechBalloonCollection = std::move(loaded);
  }
  co_await WaitForAssets();
}

Routine SpeechManager::InitializeManager() {
  SetManagerReady();
  co_return;
}
