#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"

class SkeletonView;

// Plays a skeleton's animations in the order of its list, round and round.
class UISpineRandomize final : public Component {
 public:
  static void Describe(Description<UISpineRandomize>& type);

  void PlayGivenAnimationsInLoop();

  void OnCreated() override { PlayGivenAnimationsInLoop(); }

 private:
  void OnAnimationComplete();

  Ref<SkeletonView> SpineObject;
  std::vector<std::string> Animation;
  // The index of the next one.
  int LoopCount = 0;
};
