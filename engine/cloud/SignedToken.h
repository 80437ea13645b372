#pragma once

#include "engine/json/Node.h"

// Claims under a key's signature, as the local accounts give them out and the server checks them. For every thread.
namespace SignedToken {

// The claim "until" is the Unix second at which it runs out.
std::string Make(std::string_view key, const Json::Node& claims);
// A null node for a token that is forged or has run out, and for every token without a key.
Json::Node Read(std::string_view key, std::string_view token, int64_t now);

// A token under a signature that the public key checks and cannot make. Keys are hexadecimal.
std::string MakeAsymmetric(std::string_view secretKey, const Json::Node& claims);
Json::Node ReadAsymmetric(std::string_view publicKey, std::string_view token, int64_t now);

// A pass vouches for names (an account's id or address, a device's id) by their marks, in its claim "marks".
std::string MarkOf(std::string_view name);
std::string MakeSessionToken(std::string_view key, const std::vector<std::string>& marks, int64_t until,
                             Json::Node otherClaims = {});
// Passes go by the machine's own clock, as the server does.
int64_t RealNow();

}  // namespace SignedToken
