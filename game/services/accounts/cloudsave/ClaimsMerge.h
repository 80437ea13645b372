#pragma once

#include <string>
#include <string_view>

// Joins a record of this device with that of another one, so that nobody is paid twice and no pass gets lost. An empty
// or unreadable text counts as none.
namespace ClaimsMerge {

// Byte by byte, but the end of a list comes before everything: a list that goes on is greater than its beginning.
bool IsGreaterAsText(std::string_view a, std::string_view b);

// What either side has claimed is claimed.
std::string JoinAchievements(const std::string& own, const std::string& theirs);
// Of a room's states, and of an episode's unlocked choices: each entry as far as either has brought it. `name` is the
// field that tells the entries apart. Lists without it count as a whole, and the greater text holds. Where `before`,
// from which both have started, has the entry too, it is a matter of taste: the side that has changed it holds.
std::string JoinEntries(const std::string& own, const std::string& theirs, const char* name, const char* number,
                        const std::string& before = "");
// The gift boxes of the later episode; of the same one, those of both.
// Of marks such as "/a/b" or "|1|2|": all that either has.
std::string JoinMarks(const std::string& own, const std::string& theirs);
std::string JoinEpisodeGifts(const std::string& own, const std::string& theirs);
// The pass that runs longer, with the later of both daily claims. The second is that of the single offer.
std::string JoinVipPasses(const std::string& own, const std::string& theirs);
std::string JoinSingleVipPasses(const std::string& own, const std::string& theirs);

}  // namespace ClaimsMerge
