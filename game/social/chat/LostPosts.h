#pragma once

#include <cstdint>
#include <string>

#include "engine/cloud/CloudResult.h"

// A post whose answer was lost may stand all the same, and its player sends it again. Such a second try first looks for
// what the first has written from its second on, and then writes nothing.
namespace LostPosts {

// The second of an earlier try of the same post, by its place and text; 0 for the first.
int64_t EarlierTry(const std::string& post);
// The answer of a try.
void Note(const std::string& post, int64_t second, CloudResult answer);

}  // namespace LostPosts
