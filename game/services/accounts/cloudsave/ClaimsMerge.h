#pragma once

#include <string>
#include <string_view>

// Functions that merge a record of this device with another device's, so that no prize is paid twice and no pass is
// lost. An empty or unreadable text counts as no record.
namespace ClaimsMerge {

// Compares byte by byte, but ']' is smaller than any other character. So a list is greater than its own beginning.
bool IsGreaterAsText(std::string_view a, std::string_view b);

// A tier that was claimed on either device is claimed.
std::string MergeAchievements(const std::string& own, const std::string& theirs);
// Merges lists of a room's states or of an episode's unlocked choices, entry by entry. `name` is the field that
// identifies an entry, `number` its value. The greater value holds, unless only one side has changed it since `before`,
// the last sync: then that side's choice holds. If `isOwnUnfinished` and both sides have changed an entry that was 0 at
// the last sync, the one in `theirs` holds. Lists without `name` are compared as texts, and the greater one holds.
std::string MergeEntries(const std::string& own, const std::string& theirs, const char* name, const char* number,
                         const std::string& before = "", bool isOwnUnfinished = false);
// Merges lists of marks such as "/a/b" or "|1|2|". The result has the marks of both.
std::string MergeMarks(const std::string& own, const std::string& theirs);
// Returns the gift boxes of the later episode. If both records are of the same episode, returns the boxes of both.
std::string MergeEpisodeGifts(const std::string& own, const std::string& theirs);
// Returns the pass that ends later, with the later of the two daily claims. The second function is for the single VIP
// offer.
std::string MergeVipPasses(const std::string& own, const std::string& theirs);
std::string MergeSingleVipPasses(const std::string& own, const std::string& theirs);

}  // namespace ClaimsMerge
