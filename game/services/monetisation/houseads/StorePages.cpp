/*
 * Builds a store page address by appending the escaped id to the platform's prefix from the ad
 * settings, then hands it to the system to open.
 */
#include "game/services/monetisation/houseads/StorePages.h"

#include "engine/device/System.h"
#include "engine/run/Device.h"
#include "engine/web/Address.h"
#include "game/services/monetisation/ads/AdSettings.h"

bool StorePages::IsAppleDevice() { return Device::Current().platform == Platform::IOS; }

void StorePages::Open(std::string_view androidPackage, std::string_view appleId) {
  const auto settings = AdSettings::Get();
  // Every platform other than iOS takes the Android branch.
  System::Current().OpenAddress(IsAppleDevice() ? settings->iosStorePage + Address::Escape(appleId)
                                                : settings->androidStorePage + Address::Escape(androidPackage));
}
