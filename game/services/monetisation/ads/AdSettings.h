#pragma once

#include <memory>
#include <string>
#include <string_view>

template <class T>
class Description;

// The ids of the ad units on one platform. An empty id switches off that kind of ad.
struct AdsIDs {
  static void Describe(Description<AdsIDs>& type);

  std::string FinalAppID;
  std::string FinalIntertitialAdID;
  std::string FinalIntertitialStartAdID;
  std::string FinalVideoAdID;
  std::string FinalAdaptiveBannerAdStartID;
  std::string FinalAppOpenAdID;
  std::string FinalBannerAdID;
  std::string FinalNativeAdID;
  // The app key of IronSourceAdsProvider. All other ids belong to AdsProvider.
  std::string FinalAppKey;
};

// The settings in content/settings/ad-units.json.
struct AdSettings {
  static std::shared_ptr<const AdSettings> Get();
  static void Describe(Description<AdSettings>& type);

  const AdsIDs& Ids() const;

  AdsIDs android;
  AdsIDs ios;
  // The ids of a product in the two app stores. The currency of its price tells GeoCountry where the player lives.
  std::string AndroidInAppId;
  std::string iOsInAppId;
  std::string HouseAdsAppId;
  // The addresses of a game's page in the two app stores, without the game's id at the end.
  std::string androidStorePage;
  std::string iosStorePage;
};
