#include "game/services/monetisation/ads/GeoCountry.h"

#include "engine/device/Purchases.h"
#include "engine/run/Device.h"
#include "engine/time/Routine.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/ports/AdsPort.h"
#include "game/services/monetisation/ads/AdSettings.h"

REGISTER(GeoCountry);

namespace {

constexpr char kUnknownCountry[] = "India";
constexpr float kLookupDelay = 1;
constexpr float kStorePollSeconds = 0.1f;
constexpr int kStorePolls = 51;

constexpr std::string_view Tier1Countreis[] = {"BM", "AU", "LU", "NZ", "US", "MA", "CH", "NO", "UK",
                                               "HK", "CA", "FI", "DK", "JP", "KR", "KP", "DE"};

struct Region {
  std::string_view code;
  std::string_view name;
};

// Those of GameUtilities' cultures.
constexpr Region kRegions[] = {{"AE", "United Arab Emirates"},
                               {"AR", "Argentina"},
                               {"AU", "Australia"},
                               {"BD", "Bangladesh"},
                               {"BR", "Brazil"},
                               {"CA", "Canada"},
                               {"CH", "Switzerland"},
                               {"CL", "Chile"},
                               {"CN", "China"},
                               {"CO", "Colombia"},
                               {"CZ", "Czechia"},
                               {"DE", "Germany"},
                               {"DK", "Denmark"},
                               {"EG", "Egypt"},
                               {"GB", "United Kingdom"},
                               {"HK", "Hong Kong"},
                               {"HU", "Hungary"},
                               {"ID", "Indonesia"},
                               {"IL", "Israel"},
                               {"IN", "India"},
                               {"JP", "Japan"},
                               {"KR", "South Korea"},
                               {"KZ", "Kazakhstan"},
                               {"MX", "Mexico"},
                               {"MY", "Malaysia"},
                               {"NG", "Nigeria"},
                               {"NO", "Norway"},
                               {"NZ", "New Zealand"},
                               {"PE", "Peru"},
                               {"PH", "Philippines"},
                               {"PK", "Pakistan"},
                               {"PL", "Poland"},
                               {"RO", "Romania"},
                               {"RU", "Russia"},
                               {"SA", "Saudi Arabia"},
                               {"SE", "Sweden"},
                               {"SG", "Singapore"},
                               {"TH", "Thailand"},
                               {"TR", "Turkey"},
                               {"TW", "Taiwan"},
                               {"UA", "Ukraine"},
                               {"US", "United States"},
                               {"VN", "Vietnam"},
                               {"ZA", "South Africa"}};

const Region* RegionOf(std::string_view currency) {
  const std::optional<CultureInfo> culture = GameUtilities::GetCultureInfoFromISOCurrencyCode(currency);
  if (!culture) return nullptr;
  const auto region = std::ranges::find(kRegions, culture->name.substr(culture->name.find('-') + 1), &Region::code);
  return region == std::end(kRegions) ? nullptr : region;
}

std::optional<StoreProduct> PricedProduct() {
  const auto settings = AdSettings::Get();
  const bool isAndroid = Device::Current().platform == Platform::Android;
  return Purchases::Current().Product(isAndroid ? settings->AndroidInAppId : settings->iOsInAppId);
}

}  // namespace

void GeoCountry::SetTierKey(std::string_view code) {
  const bool isTier1 = std::ranges::count(Tier1Countreis, code) > 0;
  SPrefs::SetBool("IsTier1Country", isTier1);
  DebugClass::DebugNormalMessage("SetTierKey: ", code, " ==> ", isTier1);
}

void GeoCountry::OnStart() {
  const std::string stored = SPrefs::GetString(DBKeys::Country);
  if (Strings::Trim(stored).empty()) return void(Run(WaitForIAPInit()));
  AdsPort::CountryName = stored;
}

Routine GeoCountry::WaitForIAPInit() {
  co_await RealSeconds(kLookupDelay);
  std::string_view country = kUnknownCountry;
  if (InternetChecker::IsConnectedtoInternet()) {
    for (int i = 0; i < kStorePolls && !PricedProduct(); ++i) co_await RealSeconds(kStorePollSeconds);
    const std::optional<StoreProduct> product = PricedProduct();
    const Region* const region = product ? RegionOf(product->currency) : nullptr;
    if (region) {
      country = region->name;
      SetTierKey(region->code);
    }
    if (region || !product) AdsPort::CountryName = country;
  }
  SPrefs::SetString(DBKeys::Country, country);
  SPrefs::Save();
}
