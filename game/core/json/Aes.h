#pragma once

#include <optional>
#include <string>
#include <string_view>

// Encrypts and decrypts with AES-256-CBC and PKCS #7 padding. Strings hold the bytes. All functions return std::nullopt
// if the key hasn't 32 bytes or the vector hasn't 16. Those that decrypt also do so if the text is damaged or the key
// is wrong.
namespace Aes {

// Returns the encrypted text as Base64.
std::optional<std::string> Encrypt(std::string_view plainText, std::string_view key, std::string_view iv);
std::optional<std::string> EncryptToBytes(std::string_view plain, std::string_view key, std::string_view iv);
// Takes Base64 text, in which a space counts as "+". Removes zero bytes at the end of the result.
std::optional<std::string> Decrypt(std::string_view cipherText, std::string_view key, std::string_view iv);
std::optional<std::string> DecryptBytes(std::string_view cipher, std::string_view key, std::string_view iv);
// Like DecryptBytes, but adds zero bytes until the result is as long as `cipher`.
std::optional<std::string> DecryptToBytes(std::string_view cipher, std::string_view key, std::string_view iv);

}  // namespace Aes
