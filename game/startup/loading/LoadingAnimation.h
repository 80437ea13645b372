#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/objects/Component.h"
#include "engine/time/Promise.h"

class Image;
class LoadingTutorialSelector;
class SkeletonView;
class Slider;

// The number of the level that is played next; none, and an error line, when the catalogue of main levels lacks it.
std::optional<int> FindLevelToLoad();

// The curtain of the loading scene. It makes itself known to the LoadingManager.
class LoadingAnimation final : public Component {
 public:
  static void Describe(Description<LoadingAnimation>& type);
  // "0" to "7": the first levels have their own scenes of the cast, all others draw one.
  static std::string ChooseSkin(std::optional<int> level, bool entersLevel);

  void OnCreated() override;

  // Resolved a second later, when the curtain is closed.
  Promise<> PlayEnter(std::string_view scene);
  // Resolved when the curtain is open.
  Promise<> PlayExit();

  bool Closed = false;

 private:
  Ref<SkeletonView> skeletonAnimation;
  Ref<Slider> loadingSlider;
  // Holds all that is written on the curtain.
  Ref<GameObject> LoadingText;
  // Keeps fingers from the scene below.
  Ref<Image> LDIC;
  Ref<LoadingTutorialSelector> tips;
  Promise<> _enter;
  Promise<> _exit;
  std::optional<int> levelInfo;
};
