#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"

// Decides at the start, by the stored country, whether the second network serves the player.
class IronSourceCountryDetector final : public Component {
 public:
  static void Describe(Description<IronSourceCountryDetector>& type);
  static bool IsIronSourceCountry() { return CheckIsIronSourceCountry; }

  void OnCreated() override;

 private:
  static inline bool CheckIsIronSourceCountry = false;

  // English names, in any letter case.
  std::vector<std::string> IronSourceCountries;
};
