#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Image;
class Text;

// Draws the first provider's native ad with the game's own widgets. Each loaded ad is shown once.
class AdManager final : public Component {
 public:
  // The first one made.
  static inline Ref<AdManager> instance;
  static void Describe(Description<AdManager>& type);

  void ShowNativeAd();
  // Takes the ad away, and asks for the next.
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

// On a popup: the native ad for as long as that is open.
class NativeAdDisplay final : public Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Tween myTween;
};
