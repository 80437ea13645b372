#pragma once

#include <string_view>

#include "engine/objects/Component.h"

// Finds the player's country once, and stores it. The currency of a price in the app store tells the country, otherwise
// the device's region. The name is stored as "Country", and AdsPort::CountryName holds it too.
class GeoCountry final : public Component {
 public:
  static inline Ref<GeoCountry> THIS;
  // Creates the component for the lifetime of the process, also on devices without ads.
  static void Create();
  static void SetTierKey(std::string_view code);

  void OnStart() override;

 private:
  Routine WaitForIAPInit();
};
