#pragma once

#include <map>
#include <string>

#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"

// Play data in the form in which FirebaseEventsDocWrite gets it: JSON texts by key.
using PlayDataBatch = std::map<std::string, std::string>;

namespace PlayData {

inline int Level() { return SPrefs::GetInt(DBKeys::Level); }
inline std::string NowText() { return GameUtilities::Now().ToText("dd/MM/yyyy HH:mm:ss"); }

}  // namespace PlayData
