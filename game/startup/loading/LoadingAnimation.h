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

// Returns the number of the level that is played next. Logs an error and returns nothing if there is no such level.
std::optional<int> FindLevelToLoad();

// The curtain of the loading scene. It registers with LoadingManager by itself.
class LoadingAnimation final : public Component {
 public:
  static void Describe(Description<LoadingAnimation>& type);
  // Returns the curtain's picture, "0" to "7". The first levels have fixed pictures, all others get a random one.
  static std::string ChooseSkin(std::optional<int> level, bool entersLevel);

  void OnCreated() override;

  // Closes the curtain. The promise resolves when it is closed, after a second.
  Promise<> PlayEnter(std::string_view scene);
  // Opens the curtain. The promise resolves when it is open.
  Promise<> PlayExit();

  bool Closed = false;

 private:
  Ref<SkeletonView> skeletonAnimation;
  Ref<Slider> loadingSlider;
  // Contains all texts on the curtain.
  Ref<GameObject> LoadingText;
  // Blocks touches on the scene below.
  Ref<Image> LDIC;
  Ref<LoadingTutorialSelector> tips;
  Promise<> _enter;
  Promise<> _exit;
  std::optional<int> levelInfo;
};
