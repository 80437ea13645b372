#pragma once

#include <optional>
#include <string>
#include <string_view>

// AES-256-CBC with PKCS #7 padding. Bytes are kept in strings. All give none for a key that has not 32 bytes or a
// vector that has not 16, and decrypting gives none for a damaged text or a wrong key.
namespace Aes {

// To Base64.
std::optional<std::string> Encrypt(std::string_view plainText, std::string_view key, std::string_view iv);
std::optional<std::string> EncryptToBytes(std::string_view plain, std::string_view key, std::string_view iv);
// From Base64, in which a blank counts as "+". NULs at the end of the result are dropped.
std::optional<std::string> Decrypt(std::string_view cipherText, std::string_view key, std::string_view iv);
std::optional<std::string> DecryptBytes(std::string_view cipher, std::string_view key, std::string_view iv);
// Filled with zeros to the length of the cipher.
std::optional<std::string> DecryptToBytes(std::string_view cipher, std::string_view key, std::string_view iv);

}  // namespace Aes
