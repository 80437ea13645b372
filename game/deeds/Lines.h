#pragma once

#include <span>

#include "engine/cloud/Deed.h"
#include "game/deeds/ChatTexts.h"

// What the deeds of all chats have in common.
namespace Lines {

// Of his own words in one chat so many stay: a document takes only so much, and then he could say nothing more.
inline constexpr size_t kMostOwn = 100;
// Beside what the longest line takes.
inline constexpr size_t kMostBytes = 80'000;

// Nobody asks for lives again before that, nor comes back for one that was given so long ago.
inline constexpr int64_t kSecondsBetweenRequests = 3000;
inline constexpr int64_t kSecondsOfALife = 30 * 86400;

// Who was heard of in that time is there.
inline constexpr int64_t kSecondsOfPresence = 6 * 60;

// Two things of one second take the next free ones. Whoever is so far ahead of the clock talks too much.
inline constexpr int64_t kMostSecondsAhead = 4;

// Adds deletions of the oldest of these lines, so that with a new one there are at most so many, and they take no more
// than that.
void ForgetOldest(const Document& said, const std::vector<std::string>& oldestFirst, size_t most, Fields& changes,
                  size_t mostBytes = kMostBytes);
// The first second from now on that is no field of the document yet: what stands there may not be written over.
int64_t FreeSecond(const Deed& deed, const Document& document);
// For who speaks himself: after all that stands there, so that he gains nothing when old lines go. Refuses who talks
// too much.
int64_t SecondToSpeak(Deed& deed, const Document& said);
// For who asks for lives in chats of a kind, which `field` names in his notes. He gains nothing by deleting a request.
void RequireRest(Deed& deed, const char* field);
// What the player wants to say, without the blanks around it, as a chat stores it. Refuses what he cannot have written.
std::string Checked(Deed& deed, MessageType kind, std::string_view text);
// A post whose answer was lost may stand, and its player sends it again. Whether what stands is that. Others sign a
// request for lives.
bool IsSame(MessageType kind, std::string_view standing, std::string_view posted);
// The asker's request with the player's signature. Refuses one's own, and a second one in a day.
LifeRequest Sign(Deed& deed, const std::string& asker, std::string_view request);
// Puts the life into the asker's mailbox, in the helper's name; from his team unless the `source` says otherwise.
void AddLife(Deed& deed, const std::string& asker, std::string_view source = {});
// These fields of that player's record, with a new "LastUpdateTime", without which no listener hears them. It lies a
// little ahead for those whose clocks are fast. "IsActive" says whether it is a sign of life: what others do to a
// player who is away is none.
Fields Stamped(const Deed& deed, const Document& record, Fields changed);
// One more of what a record counts. Its owner may have written anything there.
int OneMore(const FieldValue& count);
// Whether the first id was given out before the second. Strangers can make many players, but none of them is older.
bool IsOlder(std::string_view player, std::string_view other);
// Of players in the order in which they have asked for something, who gives way to the next: the one who came to the
// game last, but none of the last few, or nobody could ask after a crowd of strangers.
std::string WhoGivesWay(std::span<const std::string> players);

}  // namespace Lines
