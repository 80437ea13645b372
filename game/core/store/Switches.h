#pragma once

#include <vector>

#include "game/core/store/SPrefs.h"

// Something that is on or off, and that the store remembers. Its row says all that others ask: what it is until
// somebody flips it, and whose it is. The device's stays as it is when another player signs in; the player's goes with
// him, also to his other devices.
class Switch {
 public:
  // On at first, the device's, and stored as 1 or 0, unless it is said otherwise.
  enum Trait : unsigned { OffAtFirst = 1, AsText = 2, OfPlayer = 4 | AsText };

  static inline std::vector<const Switch*> all;

  explicit Switch(const char* key, unsigned traits = 0) : key(key), traits(traits) { all.push_back(this); }

  bool Is(Trait trait) const { return (traits & trait) == trait; }
  bool IsOn() const { return SPrefs::GetBool(key, !Is(OffAtFirst)); }
  void Set(bool on) const { Is(AsText) ? SPrefs::SetString(key, on ? "true" : "false") : SPrefs::SetInt(key, on); }

  const char* const key;
  const unsigned traits;
};

// Those of the settings window: "A saved switch" in game/shell/screens/README.md says what belongs to one.
namespace DBKeys {

inline const Switch Sound{"Sound"};
inline const Switch Music{"Music"};
inline const Switch HintsOnOffKey{"HintsOnOffKey"};
inline const Switch Notification{"Notification"};
// Name and form are those of the tile-match kit, which reads it as a setting of its own.
inline const Switch Vibration{"settings_Vibration", Switch::AsText};

}  // namespace DBKeys
