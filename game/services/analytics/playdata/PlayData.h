#pragma once

#include <map>
#include <string>

#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"

// What is handed to the cloud writer: JSON texts by their keys.
using PlayDataBatch = std::map<std::string, std::string>;

namespace PlayData {

inline int Level() { return SPrefs::GetInt(DBKeys::Level); }
inline std::string NowText() { return GameUtilities::Now().ToText("dd/MM/yyyy HH:mm:ss"); }

}  // namespace PlayData
