#pragma once

#include "engine/cloud/Deed.h"
#include "game/deeds/ChatTexts.h"

// What the deeds of all chats share. A line is one message.
namespace Lines {

inline constexpr int64_t kSecondsPerDay = 86400;

// The maximum number of messages that a player has in one chat. A document can only hold so much, and all of it is sent
// again after each new message.
inline constexpr size_t kMaxLinesPerPlayer = 100;
// The maximum size of all messages that a player has in one chat, in bytes.
inline constexpr size_t kMaxBytes = 30'000;

// The minimum time between two requests for lives. The game itself makes players wait longer.
inline constexpr int64_t kSecondsBetweenRequests = 3000;

// A player counts as online if their record was updated within this time.
inline constexpr int64_t kSecondsOfPresence = 6 * 60;

// Makes room for a new message: adds deletions to `changes`, beginning with the first of `lines`. Fewer than `most`
// lines stay, with at most kMaxBytes.
void ForgetFirst(const Document& said, const std::vector<std::string>& lines, size_t most, Fields& changes);
// Returns the first second from now on for which the document has no field yet. Otherwise a new message would overwrite
// an older one.
int64_t FreeSecond(const Deed& deed, const Document& document);
// Returns the second under which a new message of the player can be stored. Refuses the deed as "often" if the next
// seconds are taken, because the player has just sent several messages.
int64_t SecondToSpeak(Deed& deed, const Document& said);
// Refuses the deed as "often" if the player has asked for lives a short time ago. The time of the last request is
// stored in the player's notes, so deleting the request doesn't help. `field` is its name there, and each kind of chat
// has its own. The answer contains "askedAgo", the seconds since the last request.
void LimitLifeRequests(Deed& deed, const char* field);
// Returns the player's text as the chat stores it, without blanks at the ends. Refuses the deed if the text is empty or
// too long, which the game itself never sends.
std::string Checked(Deed& deed, MessageType kind, std::string_view text);
// If an answer is lost, the game sends the message again. Returns whether the stored message `standing` is the one that
// is `posted` now. Requests for lives and gifts may differ, because other players have answered them since.
bool IsSame(MessageType kind, std::string_view standing, std::string_view posted);
// Returns the asker's request for lives with the player added as a giver. Refuses the deed if the request is the
// player's own or full, or if the player has already given a life for it today.
LifeRequest WithPlayerAsGiver(Deed& deed, const std::string& asker, std::string_view request);
// Puts a life from the player into the asker's mailbox. `source` is kFromFriend or kFromWorld, or empty for a life from
// the team.
void AddLife(Deed& deed, const std::string& asker, std::string_view source = {});
// Returns `changed` with a new "LastUpdateTime", for a write to the public record `record`. Other devices only notice
// records with a new time. The new time is a few seconds in the future, for devices whose clocks are fast.
// Also sets "IsActive", which shows the record's owner as online. It becomes true if the owner sends this deed. If
// another player sends it, it stays true only if the record was updated within kSecondsOfPresence.
Fields Stamped(const Deed& deed, const Document& record, Fields changed);
// Returns the count plus 1. The stored count comes from its owner's device, so it can be any value.
int OneMore(const FieldValue& count);

}  // namespace Lines
