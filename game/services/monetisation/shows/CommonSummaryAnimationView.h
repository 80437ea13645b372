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

// Shows a message and rewards, which pop in one after another, until the player presses "OK". It pays nothing.
class CommonSummaryAnimationView final : public Component {
 public:
  static inline Ref<CommonSummaryAnimationView> Instance;

  static void Describe(Description<CommonSummaryAnimationView>& type);

  void OnShowRewardCollectionSummary(std::string_view msg, const std::vector<ItemAmountPair>& rewards,
                                     Callback<> whenOver);
  void OnTapToContinueButtonClick();
  // Shows the daily rewards of a VIP pass, for developers.
  void OnTestAnimation();

  void OnCreated() override { Instance = this; }

 private:
  static constexpr float kDimming = 0.85f;

  // A hidden cell that is copied for each reward. In templates this field is called "template".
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
