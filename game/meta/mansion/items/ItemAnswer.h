#pragma once

#include <memory>

#include "engine/objects/Calls.h"
#include "game/meta/mansion/items/InteractionItemRegister.h"

class Particles;
class SkeletonView;
struct SoundClip;

// Lets a thing react to a tap with a sound, particles, an animation or other calls, in addition to its hop. All fields
// are optional.
class ItemAnswer final : public InteractionEventComponent {
 public:
  static void Describe(Description<ItemAnswer>& type);

  // True if the thing has a sound of its own, which replaces the usual tap sound.
  bool HasSound() const { return sound != nullptr; }

 private:
  void OnPressed(ItemVisualBase* piece) override;

  std::shared_ptr<const SoundClip> sound;
  Ref<Particles> burst;
  // Each tap plays the next of `animations`, then "idle" again.
  Ref<SkeletonView> skeleton;
  std::vector<std::string> animations;
  Calls<> calls;
  size_t taps = 0;
};
