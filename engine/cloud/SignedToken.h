#pragma once

#include "engine/json/Node.h"

// Tokens: JSON claims with a signature. LocalAccounts and the server make them. Can be used from any thread.
namespace SignedToken {

// The claims must have "until", the Unix second at which the token expires.
std::string Make(std::string_view key, const Json::Node& claims);
// Returns the claims. Returns a null node if the token is forged or has expired, or if the key is empty.
Json::Node Read(std::string_view key, std::string_view token, int64_t now);

// These two use a pair of keys. Tokens are made with the secret key, and checked with the public key, which cannot make
// any. Keys are hexadecimal.
std::string MakeAsymmetric(std::string_view secretKey, const Json::Node& claims);
Json::Node ReadAsymmetric(std::string_view publicKey, std::string_view token, int64_t now);

// A session token proves to the server which device this is and which accounts are signed in on it. Its claim "marks"
// has a hash of each of their ids, which MarkOf makes.
std::string MarkOf(std::string_view name);
std::string MakeSessionToken(std::string_view key, const std::vector<std::string>& marks, int64_t until,
                             Json::Node otherClaims = {});
// Returns the machine's time as a Unix second. Session tokens use this, not the game's clock, because the server does
// too.
int64_t RealNow();

}  // namespace SignedToken
