#pragma once

#include <optional>

#include "engine/objects/Callback.h"
#include "game/services/monetisation/houseads/OfflineAdObject.h"

// Shows ads for one of our own games. Which game it is comes from a file on the content server, or from `_localjson` if
// that can't be read. There is at most one ad of each kind at a time. At present only ShowBannerSquareAdForTest and
// ShowINtertitialADForTest show these ads.
class OfflineAdHandler final : public Component {
 public:
  // The first handler that was created.
  static inline Ref<OfflineAdHandler> Instance;
  static void Describe(Description<OfflineAdHandler>& type);

  void ShowBannerAd();
  void HideBannerAd();
  void ShowBannerSquareAd(BannerAdPoss poss, Vec2 size);
  void HideBannerSquareAd();
  // Calls `done` with true when the ad is closed, or at once with false if it can't be shown.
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
  // Creates an ad from the template `path` and stores it in `view`. Returns false if there is one already, or if it
  // can't be shown.
  bool Show(Ref<OfflineAdObject>& view, const std::string& path);

  static inline std::string _fetchedJson;

  OfflineAdJson _localjson;
  // These three are the names of templates.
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
