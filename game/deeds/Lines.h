#pragma once

#include "engine/cloud/Deed.h"
#include "game/deeds/ChatTexts.h"

// What the deeds of all chats have in common.
namespace Lines {

inline constexpr int64_t kDay = 86400;

// Of his own words in one chat so many stay: a document takes only so much, and each line sends all of it.
inline constexpr size_t kMostOwn = 100;
// Beside what the longest line takes.
inline constexpr size_t kMostBytes = 30'000;

// Games let him rest longer before he asks for lives again.
inline constexpr int64_t kSecondsBetweenRequests = 3000;

// Who was heard of in that time is there.
inline constexpr int64_t kSecondsOfPresence = 6 * 60;

// Adds deletions of the first of these lines, so that with a new one there are at most so many, and no more than
// kMostBytes.
void ForgetFirst(const Document& said, const std::vector<std::string>& lines, size_t most, Fields& changes);
// The first second from now on that is no field of the document yet: what stands there may not be written over.
int64_t FreeSecond(const Deed& deed, const Document& document);
// The same for who speaks himself. Refuses who is some seconds ahead of the clock.
int64_t SecondToSpeak(Deed& deed, const Document& said);
// For who asks for lives in chats of a kind, which `field` names in his notes. He gains nothing by deleting a request.
// Tells how many seconds ago he has asked last: "askedAgo".
void RequireRest(Deed& deed, const char* field);
// What the player wants to say, without the blanks around it, as a chat stores it. Refuses what he cannot have written.
std::string Checked(Deed& deed, MessageType kind, std::string_view text);
// A post whose answer was lost may stand, and its player sends it again. Whether what stands is that. Others sign a
// request for lives, and claim a gift.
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

}  // namespace Lines
