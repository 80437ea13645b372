#pragma once

#include <optional>

#include "engine/objects/Callback.h"
#include "game/services/monetisation/houseads/OfflineAdObject.h"

// Ads for one of our own games, chosen from a document on the content server or from the built-in copy. At most one
// view of each kind exists. Only the two developers' operations show them so far.
class OfflineAdHandler final : public Component {
 public:
  // The first one made.
  static inline Ref<OfflineAdHandler> Instance;
  static void Describe(Description<OfflineAdHandler>& type);

  void ShowBannerAd();
  void HideBannerAd();
  void ShowBannerSquareAd(BannerAdPoss poss, Vec2 size);
  void HideBannerSquareAd();
  // `done` hears true when it is hidden, and false at once when it cannot be shown.
  void ShowIntertitialAd(Callback<bool> done);
  void HideIntertitialAd();
  void SetADsIcon(SpritePtr sprite);

  void ShowBannerSquareAdForTest() { ShowBannerSquareAd(adPoss, {std::trunc(adsize.x), std::trunc(adsize.y)}); }
  void ShowINtertitialADForTest() { ShowIntertitialAd({}); }

  void OnCreated() override;
  void OnStart() override;

  std::optional<OfflineAdJson::Android> currentADData;

 private:
  Routine ChooseCandidate();
  // Whether a new view has come into `view`.
  bool Show(Ref<OfflineAdObject>& view, const std::string& path);

  static inline std::string _fetchedJson;

  OfflineAdJson _localjson;
  // Templates.
  std::string bannerAd;
  std::string bannerSquareAd;
  std::string intertitialAd;
  Ref<OfflineAdObject> bannerAdObject;
  Ref<OfflineAdObject> bannerAdSquareObject;
  Ref<OfflineAdObject> intertitialAdObject;
  BannerAdPoss adPoss = BannerAdPoss::BottomLeft;
  Vec2 adsize;
  Callback<bool> action;
  SpritePtr icon;
};
