#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"

class SkeletonView;

// Plays the animations of a skeleton one after the other, and then begins again. Despite the class's name, their order
// is always that of the list.
class UISpineRandomize final : public Component {
 public:
  static void Describe(Description<UISpineRandomize>& type);

  void PlayGivenAnimationsInLoop();

  void OnCreated() override { PlayGivenAnimationsInLoop(); }

 private:
  void OnAnimationComplete();

  Ref<SkeletonView> SpineObject;
  std::vector<std::string> Animation;
  // The index in `Animation` of the animation that is playing.
  int LoopCount = 0;
};
