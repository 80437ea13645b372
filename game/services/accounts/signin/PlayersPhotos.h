#pragma once

#include "engine/web/Web.h"

// How players' photos are loaded. A photo's address comes from another player's game, so it can't be trusted. It could
// name a file on this device, a server that records who looks at the photo, or a huge picture.
namespace PlayersPhotos {

constexpr int kLongestSide = 256;

// True for an https address on one of the servers in SignInSettings::photoHosts.
bool IsTrusted(const std::string& address);

constexpr Web::Options kRequest{
    .limit = 2 << 20, .mostPixels = 2048 * 2048, .longestSide = kLongestSide, .isTrusted = &IsTrusted};

}  // namespace PlayersPhotos
