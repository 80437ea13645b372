#pragma once

#include <optional>
#include <string>
#include <string_view>

// Hashes, encryption, and text forms for bytes. Bytes are stored in strings. Safe to call on every thread.
namespace Crypto {

// These three return bytes. To get the usual text, write Hex(Md5(address)).
std::string Md5(std::string_view bytes);
std::string Sha256(std::string_view bytes);
std::string HmacSha256(std::string_view key, std::string_view bytes);
// Compares two signatures. This takes equally long wherever they differ, so that an attacker can't measure how much of
// a forged signature is right.
bool AreEqual(std::string_view a, std::string_view b);

// AES-256-CBC with PKCS #7 padding. These two return nullopt if `key` doesn't have 32 bytes or `vector` doesn't have
// 16. So does Decrypt if the padding is wrong.
std::optional<std::string> Encrypt(std::string_view plain, std::string_view key, std::string_view vector);
std::optional<std::string> Decrypt(std::string_view cipher, std::string_view key, std::string_view vector);

// Returns the bytes as hexadecimal digits in lower case.
std::string Hex(std::string_view bytes);
std::string ToBase64(std::string_view bytes);
// Ignores white space. Returns nullopt if the text isn't Base64.
std::optional<std::string> FromBase64(std::string_view text);

}  // namespace Crypto
