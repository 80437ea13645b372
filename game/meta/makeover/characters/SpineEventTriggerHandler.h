#pragma once

#include <string>
#include <string_view>

#include "engine/objects/Component.h"

class MakeoverSpineSlotsLoader;
class SkeletonView;
class SpineTextureChange;
class Track;
struct SkeletonEvent;

namespace CharaterSpine {

class CharacterSpecialTrigger;

// Gives the events of a guest's animations their meaning; the first that fits holds. One with a sound plays the guests'
// clip of that name. `eventName` starts a task's timer. A special trigger may take it. Any other switches the slots in
// its text ("cup,blanket") to its int, fading them over its float.
class SpineEventTriggerHandler final : public Component {
 public:
  static void Describe(Description<SpineEventTriggerHandler>& type);

  void HandleAnimationStateEvent(Track* trackEntry, const SkeletonEvent& e);
  // Toggling records the new state, but does not save it.
  void ToggleAttachment(std::string_view key, int value);
  void ToggleAttachmentThroughOutTime(std::string_view key, int value, float duration);
  // At once without a duration.
  void Switch(std::string_view key, int value, float duration);

  void OnStart() override;

 private:
  void FillInParts();

  Ref<SkeletonView> skeletonAnimation;
  Ref<MakeoverSpineSlotsLoader> makeoverSpineSlotsLoader;
  Ref<CharacterSpecialTrigger> characterSpecialTrigger;
  Ref<::SpineTextureChange> SpineTextureChange;
  std::string eventName;
};

}  // namespace CharaterSpine
