#pragma once

#include <string_view>

#include "engine/objects/Component.h"

// Finds the player's country, once and for all: by the currency of a price in the store, else by the device's region.
// The name lands in "Country" and in AdsPort::CountryName.
class GeoCountry final : public Component {
 public:
  static inline Ref<GeoCountry> THIS;
  // Lives as long as the process, also without ads.
  static void Create();
  static void SetTierKey(std::string_view code);

  void OnStart() override;

 private:
  Routine WaitForIAPInit();
};
