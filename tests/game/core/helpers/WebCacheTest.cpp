#include "engine/files/UserFiles.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/web/FakeWeb.h"
#include "game/core/app/Testttt.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/SPrefs.h"
#include "game/ports/AdsPort.h"
#include "game/startup/cache/DownloadImageCacher.h"
#include "game/startup/cache/DownloadTextCacher.h"
#include "game/startup/cache/ImageHandler.h"
#include "game/startup/shelf/ImageURLLoader.h"
#include "tests/support/EngineTest.h"

namespace {

class WebCacheTest : public EngineTest {
 protected:
  void SetUp() override {
    EngineTest::SetUp();
    FakeWeb::Current().ServeText("https://pictures.test/", Picture(2, 2, Color::White()).ToPng()).SetDelay(1);
  }

  template <class T>
  static T& Add() {
    return GameObject::Create("cache").Add<T>();
  }
  static size_t Requests() { return FakeWeb::Current().Requested().size(); }

  ImageLoadCallback Note(std::string name) {
    return {Forever(), [this, name](const auto& result) { heard += result.isLoadSuccessfull ? name : "-"; }};
  }

  std::string heard;
};

TEST_F(WebCacheTest, PicturesLoadInTurnAndOnlyOnce) {
  auto& cache = Add<DownloadImageCacher>();
  cache.OnStartDownloadImage("https://pictures.test/a", Note("a"));
  cache.OnStartDownloadImage("https://nowhere.test/x", Note("x"));
  cache.OnStartDownloadImage("https://pictures.test/a", Note("A"));
  cache.OnStartDownloadImage("https://pictures.test/b", Note("b"));
  EXPECT_EQ(Requests(), 1u);
  Advance(1.5);
  EXPECT_EQ(heard, "a-A");
  cache.OnStartDownloadImage("https://pictures.test/a", "", Note("!"));
  Advance(1);
  EXPECT_EQ(heard, "a-A!b");
  EXPECT_EQ(Requests(), 3u);
}

TEST_F(WebCacheTest, ASpoiltPictureIsFetchedAgain) {
  auto& cache = Add<DownloadImageCacher>();
  EXPECT_EQ(cache.PathOf("abc"), "ImageCache/DownloadCache/900150983CD24FB0D6963F7D28E17F72");
  EXPECT_EQ(cache.PathOf("aü"), cache.PathOf("a?"));
  const std::string file = cache.PathOf("https://pictures.test/a");
  UserFiles::Write(file, "rubbish");
  cache.OnStartDownloadImage("https://pictures.test/a", Note("a"));
  Advance(1.5);
  EXPECT_EQ(heard, "a");
  EXPECT_TRUE(Picture::Decode(*UserFiles::Read(file)));
}

TEST_F(WebCacheTest, ALoaderShowsItsPictureAndItsWaitSignGoesASecondLater) {
  Add<DownloadImageCacher>();
  auto& loader = Add<ImageURLLoader>();
  loader.targetImage = &Add<Image>();
  loader.loadingObject = &GameObject::Create("wait");
  loader.loadingObject->SetActive(false);
  loader.OnStartLoadImage(" ", Note("blank"));
  EXPECT_FALSE(loader.loadingObject->IsActive());
  loader.url = "https://pictures.test/a";
  loader.OnStartLoadImage();
  Advance(1.5);
  EXPECT_TRUE(loader.targetImage->GetSprite() && loader.loadingObject->IsActive());
  Advance(1);
  EXPECT_FALSE(loader.loadingObject->IsActive());
  EXPECT_EQ(heard, "");
}

TEST_F(WebCacheTest, TheAdIconIsFetchedAgainOnlyByForce) {
  auto& handler = Add<ImageHandler>();
  for (int round = 0; round < 2; ++round) {
    handler.OfflineAdImageCache("https://pictures.test/icon");
    Advance(1.5);
  }
  EXPECT_TRUE(UserFiles::Exists("OfflineAdIcon.png"));
  EXPECT_EQ(Requests(), 1u);
  handler.ForcellyDownload("https://pictures.test/icon");
  EXPECT_EQ(Requests(), 2u);
}

TEST_F(WebCacheTest, IsClearedWhenItsPartOfTheDateDiffers) {
  using enum ClearCacheTime;
  const std::tuple<ClearCacheTime, DateTime, bool> cases[] = {
      {DAILY, {2026, 4, 5}, false}, {DAILY, {2026, 3, 6}, true},     {WEEKLY, {2026, 3, 7}, false},
      {WEEKLY, {2026, 3, 8}, true}, {MONTHLY, {2027, 3, 20}, false}, {MONTHLY, {2026, 4, 5}, true}};
  for (const auto& [period, now, isCleared] : cases) {
    SPrefs::SetString("LastCacheClearTime", "03/05/2026 10:00:00");
    Clock::SetUtc(now);
    auto& cache = Add<DownloadTextCacher>();
    cache.clearCacheTime = period;
    UserFiles::Write(cache.PathOf("a"), "text");
    Step();
    EXPECT_EQ(UserFiles::Exists(cache.PathOf("a")), !isCleared) << now.ToText();
  }
}

TEST_F(WebCacheTest, OnlyAnIpAddressGoesIntoTheCountryLookup) {
  FakeWeb::Current().ServeText("https://country.", R"({ "country_name": "Peru" })");
  const std::pair<const char*, const char*> cases[] = {
      {"../admin?x=", "India"}, {"<html>", "India"}, {"203.0.113.9\n", "Peru"}, {"2001:db8::1", "Peru"}};
  for (const auto& [echo, country] : cases) {
    FakeWeb::Current().ServeText("https://ip.", echo);
    Add<Testttt>();
    Advance(3);
    EXPECT_EQ(GameUtilities::GetCurrentCountry(), country) << echo;
    AdsPort::CountryName.clear();
  }
  EXPECT_EQ(FakeWeb::Current().Requested().back(), "GET https://country.cinnamon-manor.example/2001:db8::1/json/");
}

}  // namespace
