#pragma once

#include <memory>

#include "engine/objects/Calls.h"
#include "game/meta/mansion/items/InteractionItemRegister.h"

class Particles;
class SkeletonView;
struct SoundClip;

// What a thing does when it is tapped, beside its hop. Every field may be left out.
class ItemAnswer final : public InteractionEventComponent {
 public:
  static void Describe(Description<ItemAnswer>& type);

  // Whether the thing has a sound of its own, which takes the place of the usual tap.
  bool HasSound() const { return sound != nullptr; }

 private:
  void OnPressed(ItemVisualBase* piece) override;

  std::shared_ptr<const SoundClip> sound;
  Ref<Particles> burst;
  // The skeleton plays the next of `animations`, and then "idle" again.
  Ref<SkeletonView> skeleton;
  std::vector<std::string> animations;
  Calls<> calls;
  size_t taps = 0;
};
