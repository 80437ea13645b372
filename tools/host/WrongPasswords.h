#pragma once

#include "engine/cloud/DocumentStore.h"

// After twenty wrong passwords one waits for ten minutes. They are counted in a document, so it is one count for all
// servers, wherever the guesses come from.
namespace WrongPasswords {

// Where those for a name are counted that new devices try.
std::string PlaceOf(const std::string& name);
// Counts a try before anybody looks whether it is right, or any number could be looked at together. Gives the seconds
// to wait where there have been too many; then it is none.
int CountTry(DocumentStore& store, const std::string& place);
// That one was right.
void TakeBack(DocumentStore& store, const std::string& place);
// All of them were tries at an older password.
void Forget(DocumentStore& store, const std::string& place);

}  // namespace WrongPasswords
