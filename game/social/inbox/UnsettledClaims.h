#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/cloud/DocumentRef.h"

// Pays each claimed reward once, even if the game is killed between the claim and the payment. The database stores who
// has claimed a reward, but the device's wallet pays it, and no single write covers both.
//
// So call Note before you send a claim, and Settle in the same frame in which you pay. Left returns the claims that
// were interrupted, for example by a restart. Look up in the database whether they were stored, and pay for those.
//
// If a reward can be claimed again or on another device, `claim` must end with "/" and a name from NewTry. The database
// stores the names of successful tries in the document NotesOfTries.
namespace UnsettledClaims {

std::string NewTry();
DocumentRef NotesOfTries();
bool IsKnown(const Document& read);
bool WentThrough(const Document& notesOfTries, std::string_view claim);

void Note(std::string_view kind, std::string_view claim);
// Removes the note of a claim. Returns false if there is none, because the claim has been paid before. After Offline or
// Failed the note stays, because the database may have stored the claim. If a claim was noted twice, a refused second
// try removes only one note.
bool Settle(std::string_view kind, std::string_view claim, CloudResult answer = CloudResult::Done);
// Returns the signed-in player's interrupted claims, without those that still wait for an answer.
std::vector<std::string> Left(std::string_view kind);

}  // namespace UnsettledClaims
