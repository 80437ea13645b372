#pragma once

#include <string_view>
#include <vector>

#include "engine/objects/Component.h"
#include "game/shell/helpers/ItemAmountPair.h"

class BundlePackItems;
class Button;
class GameObject;
class Image;
class ImageFadeInAnimation;
class ObjectsPopInUIAnimation;
class Rect;
class Text;

// A message and rewards that pop in one after another, until a tap. It grants nothing.
class CommonSummaryAnimationView final : public Component {
 public:
  static inline Ref<CommonSummaryAnimationView> Instance;

  static void Describe(Description<CommonSummaryAnimationView>& type);

  void OnShowRewardCollectionSummary(std::string_view msg, const std::vector<ItemAmountPair>& rewards,
                                     Callback<> whenOver);
  void OnTapToContinueButtonClick();
  // For developers.
  void OnTestAnimation();

  void OnCreated() override { Instance = this; }

 private:
  static constexpr float kDimming = 0.85f;

  // The field "template": a hidden view to copy.
  Ref<GameObject> sample;
  Ref<Text> messageText;
  Ref<Rect> panelParentRect;
  Ref<Button> continueButton;
  Ref<Image> bgImage;
  Ref<ObjectsPopInUIAnimation> objectsPopInAnimation;
  Ref<ImageFadeInAnimation> imageFadeInAnimation;
  Ref<Rect> topParent;
  Ref<Rect> bottomParent;
  std::vector<Ref<BundlePackItems>> generatedViews;
  std::vector<Ref<Rect>> animationList;
  Callback<> actionToCallOnAnimationOver;
};
