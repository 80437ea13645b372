#pragma once

#include <functional>

#include "game/core/services/InjectedBaseManager.h"
#include "game/meta/cutscenes/dialogue/SpeechBalloonCollection.h"

// The characters' short remarks, for example after a level. The three functions that look for one return null if none
// fits.
class SpeechManager final : public InjectedBaseManager<SpeechManager> {
 public:
  const SpeechBubble* FindGroup(std::string_view name) const { return SpeechBalloonCollection->FindGroup(name); }
  const SpeechBubble* FindRandomGroupByType(SpeechBubbleType type) const;
  const SpeechBubble* FindRandomGroup(const std::function<bool(const SpeechBubble&)>& predicate) const;

  Routine PreloadAssets() override;
  Routine InitializeManager() override;

  // Never null.
  std::shared_ptr<::SpeechBalloonCollection> SpeechBalloonCollection = std::make_shared<::SpeechBalloonCollection>();
};
