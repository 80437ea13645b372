#pragma once

#include "engine/web/Web.h"

// How a player's photo is loaded. Its address is what somebody's game has written: it must name neither a file of this
// device nor a server that would learn who looks at him, and may lead to a picture of any size.
namespace PlayersPhotos {

constexpr int kLongestSide = 256;

// True at the hosts of the providers with whom players sign in.
bool IsTrusted(const std::string& address);

constexpr Web::Options kRequest{
    .limit = 2 << 20, .mostPixels = 2048 * 2048, .longestSide = kLongestSide, .isTrusted = &IsTrusted};

}  // namespace PlayersPhotos
