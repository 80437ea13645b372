/*
 * Settles the player's country at start and derives the tier flag from it. A name saved earlier
 * ends the search at once. Otherwise a routine waits, tries the currency of a store product, then
 * the device's region, then a fixed country, and Take publishes the first match. Each candidate
 * must be in the settings/countries table, which supplies its code and name.
 */
#include "game/services/monetisation/ads/GeoCountry.h"

#include "engine/device/Purchases.h"
#include "engine/files/Assets.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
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

constexpr float kLookupDelay = 1;
constexpr float kStorePollSeconds = 0.1f;
// 51 polls of 0.1 seconds give the store about 5 seconds to deliver the product.
constexpr int kStorePolls = 51;
// The player's country if neither the app store nor the device tells it.
constexpr char kCountryOfNobody[] = "IN";

constexpr std::string_view Tier1Countreis[] = {"BM", "AU", "LU", "NZ", "US", "MA", "CH", "NO", "UK",
                                               "HK", "CA", "FI", "DK", "JP", "KR", "KP", "DE"};

struct Country {
  static void Describe(Description<Country>& type) {
    type.Field("code", &Country::code).Field("name", &Country::name).Field("currency", &Country::currency);
  }

  std::string code;
  std::string name;
  std::string currency;
};

CHECK_CONTENT("settings/countries", std::vector<Country>);

// Empty if the table can't be loaded or has no entry with exactly this code. Upper and lower case
// differ.
std::optional<Country> CountryOf(std::string_view code) {
  const auto all = Assets::Load<std::vector<Country>>("settings/countries");
  if (!all) return std::nullopt;
  const auto found = std::ranges::find(*all, code, &Country::code);
  return found == all->end() ? std::nullopt : std::optional(*found);
}

// Returns a country with this currency. If the device's own region has it, returns that one, because many countries can
// share a currency.
std::optional<Country> CountryWith(std::string_view currency) {
  if (const auto own = CountryOf(Device::Current().region); own && own->currency == currency) return own;
  const std::optional<CultureInfo> culture = GameUtilities::GetCultureInfoFromISOCurrencyCode(currency);
  // Takes the part after the hyphen, so "en-US" gives "US". A name without a hyphen is looked up
  // whole, because npos + 1 is 0.
  return culture ? CountryOf(culture->name.substr(culture->name.find('-') + 1)) : std::nullopt;
}

// SetTierKey sets its flag without saving, so it must run before the Save here.
void Take(const Country& country) {
  AdsPort::CountryName = country.name;
  GeoCountry::SetTierKey(country.code);
  SPrefs::SetString(DBKeys::Country, country.name);
  SPrefs::Save();
}

std::optional<StoreProduct> PricedProduct() {
  const auto settings = AdSettings::Get();
  const bool isAndroid = Device::Current().platform == Platform::Android;
  return Purchases::Current().Product(isAndroid ? settings->AndroidInAppId : settings->iOsInAppId);
}

}  // namespace

void GeoCountry::Create() {
  if (THIS) return;
  GameObject& object = GameObject::Create("GeoCountry");
  object.KeepAcrossScenes();
  THIS = &object.Add<GeoCountry>();
}

void GeoCountry::SetTierKey(std::string_view code) {
  // The code must match an entry exactly. One that isn't listed gives false.
  const bool isTier1 = std::ranges::count(Tier1Countreis, code) > 0;
  SPrefs::SetBool("IsTier1Country", isTier1);
  DebugClass::DebugNormalMessage("SetTierKey: ", code, " ==> ", isTier1);
}

void GeoCountry::OnStart() {
  AdsPort::CountryName = SPrefs::GetString(DBKeys::Country);
  // A blank name counts as none. With a stored name, the tier flag isn't computed again here.
  if (Strings::Trim(AdsPort::CountryName).empty()) Run(WaitForIAPInit());
}

Routine GeoCountry::WaitForIAPInit() {
  co_await UnscaledSeconds(kLookupDelay);
  std::optional<Country> country;
  if (Purchases::Current().SellsByCountry() && InternetChecker::IsConnectedtoInternet()) {
    for (int i = 0; i < kStorePolls && !PricedProduct(); ++i) co_await UnscaledSeconds(kStorePollSeconds);
    // The country stays empty if the store gave no product in time, or if its currency leads to no
    // entry in the table. Both cases go on to the region.
    if (const std::optional<StoreProduct> product = PricedProduct()) country = CountryWith(product->currency);
  }
  if (!country) country = CountryOf(Device::Current().region);
  if (!country) country = CountryOf(kCountryOfNobody);
  // If even the last code isn't in the table, nothing is stored, and the next start searches
  // again.
  if (country) Take(*country);
}
