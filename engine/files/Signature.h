#pragma once

#include <optional>
#include <string>
#include <string_view>

// Signatures that can be checked without being able to make them, and what goes with them. Bytes are kept in strings; a
// secret key is any 32 of them. For every thread.
namespace Signature {

std::string PublicKeyOf(std::string_view secretKey);
std::string Make(std::string_view secretKey, std::string_view bytes);
bool IsGood(std::string_view publicKey, std::string_view bytes, std::string_view signature);

// Not to be foreseen; for secrets.
std::string RandomBytes(size_t count);
// None for anything that is not Digest::Hex of something.
std::optional<std::string> FromHex(std::string_view text);

}  // namespace Signature
