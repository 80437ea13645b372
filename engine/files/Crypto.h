#pragma once

#include <optional>
#include <string>
#include <string_view>

// Digests, the cipher and their text forms. Bytes are kept in strings. For every thread.
namespace Crypto {

// The digests are bytes: Hex(Md5(address)) is the usual text.
std::string Md5(std::string_view bytes);
std::string Sha256(std::string_view bytes);
std::string HmacSha256(std::string_view key, std::string_view bytes);
// Takes as long wherever the first difference lies; for signatures.
bool AreEqual(std::string_view a, std::string_view b);

// AES-256-CBC with PKCS #7 padding. None unless the key has 32 bytes and the vector 16, or when the padding is wrong.
std::optional<std::string> Encrypt(std::string_view plain, std::string_view key, std::string_view vector);
std::optional<std::string> Decrypt(std::string_view cipher, std::string_view key, std::string_view vector);

// In lower case.
std::string Hex(std::string_view bytes);
std::string ToBase64(std::string_view bytes);
// Passes over white space; none for anything else that does not belong there.
std::optional<std::string> FromBase64(std::string_view text);

}  // namespace Crypto
