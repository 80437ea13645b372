#pragma once

#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "game/core/items/BannerTypes.h"

class Image;
class Rect;
class Text;

// The parts that the game reads of the content server's file about our own games.
struct OfflineAdJson {
  struct Android {
    static void Describe(Description<Android>& type);

    std::string app_name;
    std::string image;
    std::string package_name;
  };

  struct PrimaryApp {
    static void Describe(Description<PrimaryApp>& type) { type.Field("android", &PrimaryApp::android); }

    std::vector<Android> android;
  };

  static void Describe(Description<OfflineAdJson>& type) { type.Field("primary_app", &OfflineAdJson::primary_app); }

  PrimaryApp primary_app;
};

// An ad for one of our own games. Fields: Texture2D, AppName.
class OfflineAdObject : public Component {
 public:
  // The key for the address of the picture that ImageHandler has stored.
  static constexpr char ADIconKey[] = "AdIcon";

  static void Describe(Description<OfflineAdObject>& type);

  void Init(const OfflineAdJson::Android& data);
  void SetImage(SpritePtr sprite);
  void ClickOnAd();
  void CloseBtnClicked();

 private:
  OfflineAdJson::Android currentData;
  Ref<Image> Texture2D;
  Ref<Text> AppName;
};

// An ad that is a banner, with a size and a place on the screen. Field: mainParent.
class BannerOfflineAdObject final : public OfflineAdObject {
 public:
  static void Describe(Description<BannerOfflineAdObject>& type);

  void SetBannerAdSize(BannerAdPoss poss, Vec2 adsize);

 private:
  Ref<Rect> mainParent;
};
