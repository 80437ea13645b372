#pragma once

#include <memory>
#include <string>
#include <string_view>

template <class T>
class Description;

// The ad units of one platform. An empty id switches its kind of ad off.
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
  // Of the second provider.
  std::string FinalAppKey;
};

// content/settings/ad-units.json.
struct AdSettings {
  static std::shared_ptr<const AdSettings> Get();
  static void Describe(Description<AdSettings>& type);

  const AdsIDs& Ids() const;

  AdsIDs android;
  AdsIDs ios;
  // The products whose price tells the player's country.
  std::string AndroidInAppId;
  std::string iOsInAppId;
  std::string HouseAdsAppId;
  // A game's id in the store follows these.
  std::string androidStorePage;
  std::string iosStorePage;
};
