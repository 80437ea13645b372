#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/motion/Tween.h"
#include "engine/objects/Callback.h"
#include "engine/time/DateTime.h"
#include "game/core/items/BannerTypes.h"

class Ad;
class AdsProvider;
enum class AdResultType;
struct AdsIDs;

// The three banners of AdsProvider: a full-width one for the start screen, the standard one, and a tall one for
// requests with AdSize::Leaderboard.
class BannerViews final : public Tracked {
 public:
  static inline BannedAdPopupTypes CurrentBannerAdPopupType = BannedAdPopupTypes::None;
  // If true, the next request for the standard banner loads a new ad.
  static inline bool ForceReloadBannerAd = false;

  explicit BannerViews(AdsProvider& provider);

  // Call this when the ad network has started.
  void Open(const AdsIDs& ids);
  // Shows a banner. Calls `BannerAdLoadResult` with whether it has loaded, but not if the banner is hidden before that.
  void ShowBannerAd(BannerAdPoss poss, AdSize adsize, BannedAdPopupTypes bannedAdPopupTypes, bool isFullWidth,
                    Callback<bool> BannerAdLoadResult);
  void HideBannerAd();
  void SetBannerPosition(AdPosition adPosition, bool ChangeLeaderBoard);
  void PositionBannerLeftCenter();
  bool IsLanguageBannerAvalible() const { return leaderboard.exists; }

  void LoadStartBannerAd(BannerAdPoss poss) { Load(start, poss); }
  void LoadLeaderBoardBannerAd(BannerAdPoss poss) { Load(leaderboard, poss); }

 private:
  struct View {
    // Points to the banner's status in GlobalVariable: 0 is not loaded yet, 1 loaded, 2 failed.
    int* status = nullptr;
    Ref<Ad> ad;
    bool exists = false;
    bool isLoading = false;
    // Whether the banner is to be on the screen.
    bool isRunning = false;
    DateTime expiry;
    Callback<bool> loadResult;
  };

  void Open(View& view, std::string_view unitId, std::string_view name);
  bool IsFresh(const View& view) const;
  void Load(View& view, BannerAdPoss poss);
  void OnLoaded(View& view, bool isLoaded);
  void Show(View& view);
  void Place(View& view, Vec2 anchor, Vec2 offset = {});
  void Report(AdResultType result) const;

  AdsProvider& provider;
  View start;
  View standard;
  View leaderboard;
  Tween hiddenNotice;
};
