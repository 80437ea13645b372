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

// Changes slots, tints, animations and alpha of a guest. All changes to a guest must go through this class. An alpha of
// 0 hides a slot. Track 0 plays the idle animation or a single other one. Track 1 is played on top, while the player
// tries an option.
class SpineTextureChange final : public Component {
 public:
  static void Describe(Description<SpineTextureChange>& type);

  void ToggleAttachment(std::string_view key, float value);
  void UpdateSlotAvalible(std::string_view changeSlot, float value);
  void ChangeTexture(std::string_view slotName, const SpritePtr& SlotSprite);
  // Tints the slot and shows it. The alpha of `SlotColor` is ignored.
  void ChangeColor(std::string_view slotName, Color SlotColor);
  float GetAlphaValue(std::string_view key) const;
  Color GetColorValue(std::string_view key) const;
  SkeletonView* GetSpineSkeletonAnimtion() const;

  // These two call `AnimationCompleted` at once if `AnimName` is empty. The first also calls it if another animation
  // cuts this one short. The second repeats the animation, and calls it at the end of every loop.
  void PlaySpineAnimation(std::string_view AnimName, Callback<> AnimationCompleted = {});
  void PlayIdleSpineAnimation(std::string_view AnimName, Callback<> AnimationCompleted = {});
  void PlayChoiceSpineAnimation(std::string_view AnimName);
  // Jumps to the last pose of the running animation and stays there.
  void StopAnimation();
  // Stops the running animation and leaves the guest in the present pose.
  void StopSpecialAnimation();
  void PlayRandomHappyAnimation(Callback<> value) { value(); }

  // These two fade the whole guest to the alpha `value`. The first begins at full alpha, the second at the present one.
  Tween FadeOutCharacter(float value, float duration);
  Tween FadeInCharacter(float value, float duration);
  void FadeCharacterInstant(float value);

  // These two are for authors. The first sets the alpha of the slot `mySlotName` to `value`. The second logs all slots
  // that show a picture.
  void ChangeTexture() { ToggleAttachment(mySlotName, value); }
  void PrintSlots() const;

  void OnCreated() override { FillInParts(); }

  Ref<SkeletonView> skeletonAnimation;
  std::string mySlotName;
  float value = 0;
  // The parent of the sparkles that end a task.
  Ref<GameObject> rootbone;
  std::vector<Ref<SpineObjectOnWhenSlotAvalible>> slotAvalible;

 private:
  static constexpr int kMainTrack = 0;
  static constexpr int kChoiceTrack = 1;

  void FillInParts();
  Tween Fade(float from, float to, float duration);
};
