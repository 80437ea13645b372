#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/cloud/DocumentRef.h"

// The database records who has claimed a reward, and the device's wallet pays it: no write covers both. So a claim is
// noted on disk before it is sent, and settled in the frame that pays for it. What a start finds here was cut off in
// between, and whoever made the claim looks up how it went. What he can claim on another device too, or again, ends
// with "/" and the name of the try: the player's notes have those that went through.
namespace UnsettledClaims {

std::string NewTry();
DocumentRef NotesOfTries();
bool IsKnown(const Document& read);
bool WentThrough(const Document& notesOfTries, std::string_view claim);

void Note(std::string_view kind, std::string_view claim);
// The note stays when the answer leaves open whether the database has taken the claim, and also when a second try is
// then refused, perhaps because the first went through. False for a claim that has been settled, and so paid, before.
bool Settle(std::string_view kind, std::string_view claim, CloudResult answer = CloudResult::Done);
// The signed-in player's, but for those whose answer is still to come.
std::vector<std::string> Left(std::string_view kind);

}  // namespace UnsettledClaims
