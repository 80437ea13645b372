#pragma once

#include <vector>

#include "game/core/store/SPrefs.h"

// A setting that is on or off, and is kept in the local store. Its traits say whether it is on at first, and to whom it
// belongs. A device's setting stays when another player signs in. A player's setting is the same on all of the player's
// devices.
class Switch {
 public:
  // Without traits, a switch is on at first, belongs to the device, and is stored as 1 or 0.
  enum Trait : unsigned { OffAtFirst = 1, AsText = 2, OfPlayer = 4 | AsText };

  static inline std::vector<const Switch*> all;

  explicit Switch(const char* key, unsigned traits = 0) : key(key), traits(traits) { all.push_back(this); }

  bool Is(Trait trait) const { return (traits & trait) == trait; }
  bool IsOn() const { return SPrefs::GetBool(key, !Is(OffAtFirst)); }
  void Set(bool on) const { Is(AsText) ? SPrefs::SetString(key, on ? "true" : "false") : SPrefs::SetInt(key, on); }

  const char* const key;
  const unsigned traits;
};

// The switches in the settings window. To add one, see "A saved switch" in game/shell/screens/README.md.
namespace DBKeys {

inline const Switch Sound{"Sound"};
inline const Switch Music{"Music"};
inline const Switch HintsOnOffKey{"HintsOnOffKey"};
inline const Switch Notification{"Notification"};
// The mini games read this entry as their own setting, so keep its key and its type.
inline const Switch Vibration{"settings_Vibration", Switch::AsText};

}  // namespace DBKeys
