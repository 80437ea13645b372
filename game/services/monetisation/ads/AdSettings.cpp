/*
 * Reads the ad settings from content and picks the set of ids for the platform. The strings in the
 * two Describe methods are the field names used in the content, so renaming one means changing the
 * content too.
 */
#include "game/services/monetisation/ads/AdSettings.h"

#include "engine/files/Assets.h"
#include "engine/objects/Description.h"
#include "engine/run/Device.h"

CHECK_CONTENT("settings/ad-units", AdSettings);

void AdsIDs::Describe(Description<AdsIDs>& type) {
  type.Field("FinalAppID", &AdsIDs::FinalAppID)
      .Field("FinalIntertitialAdID", &AdsIDs::FinalIntertitialAdID)
      .Field("FinalIntertitialStartAdID", &AdsIDs::FinalIntertitialStartAdID)
      .Field("FinalVideoAdID", &AdsIDs::FinalVideoAdID)
      .Field("FinalAdaptiveBannerAdStartID", &AdsIDs::FinalAdaptiveBannerAdStartID)
      .Field("FinalAppOpenAdID", &AdsIDs::FinalAppOpenAdID)
      .Field("FinalBannerAdID", &AdsIDs::FinalBannerAdID)
      .Field("FinalNativeAdID", &AdsIDs::FinalNativeAdID)
      .Field("FinalAppKey", &AdsIDs::FinalAppKey);
}

// Never returns null. If the content can't be loaded, the caller gets default settings whose ids
// are all empty.
std::shared_ptr<const AdSettings> AdSettings::Get() {
  const std::shared_ptr<const AdSettings> settings = Assets::Load<AdSettings>("settings/ad-units");
  return settings ? settings : std::make_shared<AdSettings>();
}

void AdSettings::Describe(Description<AdSettings>& type) {
  type.Field("android", &AdSettings::android)
      .Field("ios", &AdSettings::ios)
      .Field("AndroidInAppId", &AdSettings::AndroidInAppId)
      .Field("iOsInAppId", &AdSettings::iOsInAppId)
      .Field("HouseAdsAppId", &AdSettings::HouseAdsAppId)
      .Field("androidStorePage", &AdSettings::androidStorePage)
      .Field("iosStorePage", &AdSettings::iosStorePage);
}

// Every platform other than Android gets the iOS ids. The reference points into this object, so
// copy the ids or keep the shared pointer from Get() while using them.
const AdsIDs& AdSettings::Ids() const { return Device::Current().platform == Platform::Android ? android : ios; }
