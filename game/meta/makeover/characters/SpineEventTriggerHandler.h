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

// Handles the events in a guest's animations. The first rule that fits an event is applied:
// - An event with a sound plays the guests' sound of that name.
// - The event called `eventName` shows the clock in a hands-on task, for as many seconds as the event's float says.
// - `characterSpecialTrigger` may handle the event.
// - Any other event shows or hides the slots in its text, such as "cup,blanket". Its int is 1 or 0, and its float is
// the time for fading.
class SpineEventTriggerHandler final : public Component {
 public:
  static void Describe(Description<SpineEventTriggerHandler>& type);

  void HandleAnimationStateEvent(Track* trackEntry, const SkeletonEvent& e);
  // These two show the slot `key` if `value` is 1, and hide it if `value` is 0. They note the new state in memory, but
  // don't save it.
  void ToggleAttachment(std::string_view key, int value);
  void ToggleAttachmentThroughOutTime(std::string_view key, int value, float duration);
  // Calls one of the two above. A slot without a `duration` changes at once.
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
