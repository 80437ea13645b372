#include "game/core/globals/GlobalVariable.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/ports/AdsPort.h"
#include "tests/support/EngineTest.h"

namespace {

using namespace GameUtilities;

class AdFacadeTest : public EngineTest, public Tracked, public AdsPort {
 protected:
  AdFacadeTest() { StandIn(this); }

  bool Exists(AdProvider) const override { return true; }
  bool IsIronSourceCountry() const override { return isSecondCountry; }
  bool WantsToShowAds() const override { return true; }
  bool CanShowNativeAd() const override { return true; }
  bool CanShowBannerAd() const override { return true; }
  void ShowNativeAd() override { calls += "show "; }
  void HideNativeAd() override { calls += "hide "; }
  void PositionBannerLeftCenter() override { calls += "left "; }
  void LoadRewardedAd(std::string_view kind) override { calls += kind; }
  void SetCurrentWatchAdType(WatchAdTypes) override { calls += "kind "; }
  void RequestIronSourceRewarded(bool isNew) override { calls += isNew ? "new " : "again "; }
  void SetBannerPosition(AdPosition, bool) override {
    if (isBroken) throw std::runtime_error("no banner");
  }

  void AskForBanner() {
    ShowBannerAD(AdPosition::Top, BannerAdPoss::CenterLeft, AdSize::Banner, BannedAdPopupTypes::None, false,
                 {Forever(), [this](bool loaded) { calls += loaded ? "loaded " : "failed "; }});
  }

  bool isSecondCountry = false;
  bool isBroken = false;
  std::string calls;
};

TEST_F(AdFacadeTest, TheFirstProviderHearsEachChangeOnce) {
  for (const auto ask : {ShowNativeAD, ShowNativeAD, HideNativeAD, HideNativeAD}) ask();
  AskForBanner();
  EXPECT_EQ(calls, "show hide failed ");
  Advance(0.15);
  GameUtilities::LoadRewardedAd(WatchAdTypes::LifePop);
  EXPECT_EQ(calls, "show hide failed left LifePop");
}

TEST_F(AdFacadeTest, TheSecondProviderServesOnlyRewardedAds) {
  isSecondCountry = true;
  ShowNativeAD();
  AskForBanner();
  GameUtilities::LoadRewardedAd(WatchAdTypes::LifePop);
  GameUtilities::LoadRewardedAd("LifePop");
  Advance(0.15);
  EXPECT_EQ(calls, "failed kind new again ");
}

TEST_F(AdFacadeTest, AnErrorOfTheProviderIsAFailedBanner) {
  isBroken = true;
  GlobalVariable::StartBannerAdStatus = 0;
  AskForBanner();
  EXPECT_EQ(calls, "failed ");
  EXPECT_EQ(GlobalVariable::StartBannerAdStatus, 2);
}

}  // namespace
