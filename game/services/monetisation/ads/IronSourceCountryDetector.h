#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"

// Decides at the start whether IronSourceAdsProvider serves the player, by the country that GeoCountry has stored.
class IronSourceCountryDetector final : public Component {
 public:
  static void Describe(Description<IronSourceCountryDetector>& type);
  static bool IsIronSourceCountry() { return CheckIsIronSourceCountry; }

  void OnCreated() override;

 private:
  static inline bool CheckIsIronSourceCountry = false;

  // The countries that IronSourceAdsProvider serves, by their English names. Upper and lower case are the same.
  std::vector<std::string> IronSourceCountries;
};
