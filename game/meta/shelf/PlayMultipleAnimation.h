#pragma once

#include "engine/objects/Component.h"

class SkeletonView;

// Starts three animations at once, each on a track of its own. Every call uses three new tracks.
class PlayMultipleAnimation final : public Component {
 public:
  static void Describe(Description<PlayMultipleAnimation>& type);

  void PlayAnimation();

 private:
  Ref<SkeletonView> skeletonAnimation;
  std::string Animation1;
  std::string Animation2;
  std::string Animation3;
  int TrackIndex = 0;
};
