#pragma once

#include <string>

#include "engine/objects/Component.h"

// Looks up the player's country when it starts, and stores the name in AdsPort::CountryName. It asks the two services
// in content/settings/country-lookup.json: the first for the device's IP address, the second for that address's
// country. If a request fails, the stored name stays.
class Testttt final : public Component {
 public:
  void OnStart() override;
  Routine SetCountry();

  std::string Countryname;
};
