#pragma once

#include <string>

// The keys of the key-value store, as somebody writes them who cannot look them up.
namespace LocalStoreKeys {

// It is in the store, or the game's code names it. Keys that the code puts together are unknown until they are stored.
bool IsKnown(const std::string& key);
// The one that was probably meant: `; did you mean "Level"?`, or nothing.
std::string Nearest(const std::string& key);

}  // namespace LocalStoreKeys
