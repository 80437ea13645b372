/*
 * Compares the stored country with the configured list when the component is created, and keeps
 * the answer in a static flag.
 */
#include "game/services/monetisation/ads/IronSourceCountryDetector.h"

#include "game/core/services/DebugClass.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"

REGISTER(IronSourceCountryDetector);

void IronSourceCountryDetector::Describe(Description<IronSourceCountryDetector>& type) {
  type.Field("IronSourceCountries", &IronSourceCountryDetector::IronSourceCountries);
}

void IronSourceCountryDetector::OnCreated() {
  const std::string country = SPrefs::GetString(DBKeys::Country);
  // Not computed again if the country is stored later. An empty list gives false.
  CheckIsIronSourceCountry = std::ranges::any_of(
      IronSourceCountries, [&](const std::string& listed) { return Strings::EqualIgnoringCase(listed, country); });
  DebugClass::DebugNormalMessage("IsIronSourceCountry: ", CheckIsIronSourceCountry);
}
