#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Image;
class Text;

// Shows the native ads of AdsProvider. These are ads that the game draws with its own widgets. Each loaded ad is shown
// only once.
class AdManager final : public Component {
 public:
  static inline Ref<AdManager> instance;
  static void Describe(Description<AdManager>& type);

  void ShowNativeAd();
  // Removes the ad from the screen and loads the next one.
  void DestroyNativeAd();

  void OnCreated() override;

 private:
  void OnAdClicked();

  Ref<GameObject> nativeAdPanel;
  Ref<Image> adIcon;
  Ref<Image> adImage;
  Ref<Image> starRatingImage;
  Ref<Text> adHeadLine;
  Ref<Text> adCallToAction;
  Ref<Text> adAdvertiser;
};

// Add this component to a popup to show the native ad while that popup is open.
class NativeAdDisplay final : public Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Tween myTween;
};
