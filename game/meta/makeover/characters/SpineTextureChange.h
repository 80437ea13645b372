#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class SkeletonView;
class SpineObjectOnWhenSlotAvalible;

// The one way to change a guest: slots, tints, animations and fades. A slot is shown or hidden by its alpha. Track 0
// carries the idle or a single animation, track 1 a choice's animation over it.
class SpineTextureChange final : public Component {
 public:
  static void Describe(Description<SpineTextureChange>& type);

  void ToggleAttachment(std::string_view key, float value);
  void UpdateSlotAvalible(std::string_view changeSlot, float value);
  void ChangeTexture(std::string_view slotName, const SpritePtr& SlotSprite);
  // Colours the slot, and shows it; the colour's own alpha does not count.
  void ChangeColor(std::string_view slotName, Color SlotColor);
  float GetAlphaValue(std::string_view key) const;
  Color GetColorValue(std::string_view key) const;
  SkeletonView* GetSpineSkeletonAnimtion() const;

  // Without a name these two answer at once. The first answers also when its animation is cut short, unless the guest
  // has gone; the second at the end of every loop.
  void PlaySpineAnimation(std::string_view AnimName, Callback<> AnimationCompleted = {});
  void PlayIdleSpineAnimation(std::string_view AnimName, Callback<> AnimationCompleted = {});
  void PlayChoiceSpineAnimation(std::string_view AnimName);
  // Leaves the guest in the last pose of what was playing.
  void StopAnimation();
  // Leaves the guest as he stands.
  void StopSpecialAnimation();
  void PlayRandomHappyAnimation(Callback<> value) { value(); }

  // From full alpha, and from the present one.
  Tween FadeOutCharacter(float value, float duration);
  Tween FadeInCharacter(float value, float duration);
  void FadeCharacterInstant(float value);

  // For authors: gives `mySlotName` the alpha `value`; lists the slots that show something.
  void ChangeTexture() { ToggleAttachment(mySlotName, value); }
  void PrintSlots() const;

  void OnCreated() override { FillInParts(); }

  Ref<SkeletonView> skeletonAnimation;
  std::string mySlotName;
  float value = 0;
  // Where a task's sparkles go.
  Ref<GameObject> rootbone;
  std::vector<Ref<SpineObjectOnWhenSlotAvalible>> slotAvalible;

 private:
  static constexpr int kMainTrack = 0;
  static constexpr int kChoiceTrack = 1;

  void FillInParts();
  Tween Fade(float from, float to, float duration);
};
