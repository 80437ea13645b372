#pragma once

#include <functional>

#include "game/core/services/InjectedBaseManager.h"
#include "game/meta/cutscenes/dialogue/SpeechBalloonCollection.h"

// The characters' short remarks, for the whole process. The look-ups give none when nothing fits.
class SpeechManager final : public InjectedBaseManager<SpeechManager> {
 public:
  const SpeechBubble* FindGroup(std::string_view name) const { return SpeechBalloonCollection->FindGroup(name); }
  const SpeechBubble* FindRandomGroupByType(SpeechBubbleType type) const;
  const SpeechBubble* FindRandomGroup(const std::function<bool(const SpeechBubble&)>& predicate) const;

  Routine PreloadAssets() override;
  Routine InitializeManager() override;

  // Never none.
  std::shared_ptr<::SpeechBalloonCollection> SpeechBalloonCollection = std::make_shared<::SpeechBalloonCollection>();
};
