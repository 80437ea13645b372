#pragma once

#include <string>

// Joins a record of this device with that of another one, so that nobody is paid twice and no pass gets lost. An empty
// or unreadable text counts as none.
namespace ClaimsMerge {

// What either side has claimed is claimed.
std::string JoinAchievements(const std::string& own, const std::string& theirs);
// The gift boxes of the later episode; of the same one, those of both.
std::string JoinEpisodeGifts(const std::string& own, const std::string& theirs);
// The pass that runs longer, with the later of both daily claims. The second is that of the single offer.
std::string JoinVipPasses(const std::string& own, const std::string& theirs);
std::string JoinSingleVipPasses(const std::string& own, const std::string& theirs);

}  // namespace ClaimsMerge
