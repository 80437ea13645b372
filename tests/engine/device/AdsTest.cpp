#include "engine/device/Ads.h"

#include "engine/input/Input.h"
#include "engine/time/Clock.h"
#include "engine/ui/Button.h"
#include "tests/engine/device/DeviceTest.h"

namespace {

class AdsTest : public DeviceTest {
 protected:
  void SetUp() override {
    DeviceTest::SetUp();
    StandIns::AnswerAlways("Ads.Load", "ready");
  }

  Ad& Loaded(AdKind kind, AdNetwork network = AdNetwork::First) {
    Ad& ad = Ads::Of(network).Unit(kind);
    ad.Load();
    Advance(0.4);
    return ad;
  }
  void Play(Ad& ad) {
    ad.Show(Forever(), [this](AdResult result) { trace += EnumName(result) + " "; });
  }
};

TEST_F(AdsTest, ARewardIsEarnedOnlyAfterTheCountdownAlsoWhileTimeStandsAndInputIsBlocked) {
  int payments = 0;
  Ads::Of(AdNetwork::First).OnPaid.Add(Forever(), [&] { ++payments; });
  Clock::SetScale(0);
  const Lock block = Input::Block(Forever());
  Play(Loaded(AdKind::Rewarded));
  TapOnCard("close");
  Ad& ad = Loaded(AdKind::Rewarded);
  Play(ad);
  EXPECT_FALSE(ad.IsReady());
  Loaded(AdKind::Rewarded);
  Advance(5);
  EXPECT_EQ(TextOnCard("caption"), "Reward earned!");
  TapOnCard("close");
  EXPECT_EQ(trace, "ClosedEarly Earned ");
  EXPECT_EQ(payments, 2);
  EXPECT_TRUE(Input::IsBlocked());
}

TEST_F(AdsTest, TheGameBeneathACardGetsNoTouchesAndNoKeys) {
  Show(R"({ "stretch": 0, "components": { "Button": {} } })").Get<Button>()->OnClick.Add(Forever(), [&] {
    trace += "game ";
  });
  Play(Loaded(AdKind::Interstitial));
  Press({-900, -500});
  EXPECT_FALSE(Input::TouchBegan());
  Release();
  InputFeed::PressKey(Key::Back);
  Step();
  EXPECT_FALSE(Input::BackPressed());
  Advance(0.3);
  Tap(Vec2());
  EXPECT_EQ(trace, "ClosedEarly game ");
}

TEST_F(AdsTest, TestsSayHowLoadsAndShowsEnd) {
  StandIns::AnswerNext("Ads.Load", "none");
  Play(Loaded(AdKind::AppOpen, AdNetwork::Second));
  StandIns::AnswerNext("Ads.Show", "fail");
  StandIns::AnswerAlways("Ads.Show", "earn");
  for (int i = 0; i < 2; ++i) Play(Loaded(AdKind::AppOpen, AdNetwork::Second));
  EXPECT_EQ(trace, "Failed Failed ");
  Step();
  EXPECT_EQ(trace, "Failed Failed Earned ");
  EXPECT_EQ(StandIns::Count("Ads.Show Second AppOpen"), 3);
  StandIns::AnswerNext("Ads.Show", "win");
  EXPECT_EQ(Fault::Take().size(), 1u);
}

TEST_F(AdsTest, ABannerLiesWhereItIsPutInDpAndStaysLoaded) {
  Ad& banner = Loaded(AdKind::Banner);
  banner.OnClicked.Add(Forever(), [&] { trace += "clicked"; });
  banner.SetPlace({.anchor = {1, 1}, .offset = {-10, 0}, .size = {158, 300}});
  Play(banner);
  TapOnCard("visit");
  const Box box = OnCard("AdBanner(Clone)")->Get<Rect>()->ScreenBox();
  EXPECT_THAT(box.max, IsAt(1900, 1080));
  EXPECT_THAT(box.Size(), IsAt(316, 600));
  banner.Hide();
  EXPECT_FALSE(OnCard("AdBanner(Clone)"));
  EXPECT_TRUE(banner.IsReady());
  EXPECT_EQ(trace, "Earned clicked");
}

// Ads that the player hasn't asked for are ready only now and then. Rewarded ads are always ready.
TEST_F(AdsTest, TheFirstOneComesAfterHalfAnHourOfPlayAndThenOneInTenMinutes) {
  StandIns::AnswerAlways("Ads.Load", "");
  constexpr double kMinute = 60;
  const auto isReady = [&](AdKind kind) { return Loaded(kind).IsReady(); };
  const auto expect = [&](bool screen, bool banner) {
    EXPECT_EQ(isReady(AdKind::Interstitial), screen);
    EXPECT_EQ(isReady(AdKind::AppOpen), screen);
    EXPECT_EQ(isReady(AdKind::Banner), banner);
    EXPECT_TRUE(isReady(AdKind::Rewarded));
  };
  expect(false, false);
  Advance(29 * kMinute);
  expect(false, false);
  Advance(kMinute);
  expect(true, true);
  Play(Loaded(AdKind::AppOpen));
  TapOnCard("close");
  expect(false, true);
  Ad& banner = Loaded(AdKind::Banner);
  Play(banner);
  Step();
  EXPECT_TRUE(banner.IsReady());
  banner.Hide();
  expect(false, false);
  Advance(9 * kMinute);
  expect(false, false);
  Advance(kMinute);
  expect(true, true);
}

}  // namespace
