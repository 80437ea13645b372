#pragma once

#include <string_view>

#include "engine/objects/Component.h"

// Finds the player's country once, from the currency of a price in the store. The name lands in "Country" and in
// AdsPort::CountryName.
class GeoCountry final : public Component {
 public:
  static void SetTierKey(std::string_view code);

  void OnStart() override;

 private:
  Routine WaitForIAPInit();
};
