#pragma once

#include <string>

#include "engine/objects/Component.h"

// At its start it looks the player's country up from the device's public address, through the two services of
// content/settings/country-lookup.json. After any failure the country stays as it was.
class Testttt final : public Component {
 public:
  void OnStart() override;
  Routine SetCountry();

  std::string Countryname;
};
