#pragma once

#include <cstdint>
#include <string>

#include "engine/cloud/CloudResult.h"

// A post whose answer was lost may stand all the same, and its player sends it again. Each further try has the
// deed look for what one before it has written, from the first one's second on.
namespace LostPosts {

// The second of the first try of the same post, by its place and text; 0 if this is the first.
int64_t EarlierTry(const std::string& post);
// The answer of a try.
void Note(const std::string& post, int64_t second, CloudResult answer);

}  // namespace LostPosts
