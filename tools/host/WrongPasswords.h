#pragma once

#include "engine/cloud/DocumentStore.h"

// Counts wrong passwords. After twenty of them the player must wait for ten minutes. The counts are documents, so all
// servers share them.
namespace WrongPasswords {

// Returns the path of the count for a name. It counts the tries on devices where the player hasn't signed in before.
std::string PlaceOf(const std::string& name);
// Call this before you check a password. Otherwise any number of guesses could be checked at the same time. Returns 0,
// or after too many wrong passwords how many seconds the player must wait. Then don't check the password.
int CountTry(DocumentStore& store, const std::string& place);
// Call this if the password was right. The try is then no longer counted as a wrong one.
void TakeBack(DocumentStore& store, const std::string& place);
// Deletes the count when the account gets a new password.
void Forget(DocumentStore& store, const std::string& place);

}  // namespace WrongPasswords
