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

// The first provider's three banners: the full-width one of the start screen, the standard one and the tall one that
// a request for the leaderboard size gets.
class BannerViews final : public Tracked {
 public:
  static inline BannedAdPopupTypes CurrentBannerAdPopupType = BannedAdPopupTypes::None;
  // The next request for the standard banner loads a new one.
  static inline bool ForceReloadBannerAd = false;

  explicit BannerViews(AdsProvider& provider);

  // The network has started.
  void Open(const AdsIDs& ids);
  // After a hide, a callback that still waited hears nothing.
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
    // One of GlobalVariable's.
    int* status = nullptr;
    Ref<Ad> ad;
    bool exists = false;
    bool isLoading = false;
    // The banner is wanted on the screen.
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
