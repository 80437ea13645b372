#pragma once

#include <string>

// Finds misspelled keys of the local store.
namespace LocalStoreKeys {

// True if the key is in the store, or in quotation marks in the game's code. A key that the code puts together from
// parts is unknown until it has been stored.
bool IsKnown(const std::string& key);
// Returns the key that was probably meant, as the end of a message: `; did you mean "Level"?`. Returns an empty text if
// no key is similar.
std::string Nearest(const std::string& key);

}  // namespace LocalStoreKeys
