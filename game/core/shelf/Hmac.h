#pragma once

#include "engine/files/Crypto.h"

namespace Hmac {

// Returns the HMAC-SHA-256 as 32 bytes.
inline std::string GetHmac(std::string_view key, std::string_view bytes) { return Crypto::HmacSha256(key, bytes); }

}  // namespace Hmac
