#pragma once

#include <optional>
#include <string>
#include <string_view>

// Digital signatures (Ed25519). The secret key makes them, and the public key can only check them. Keys, signatures and
// other bytes are stored in strings; any 32 bytes can be a secret key. Safe to call on every thread.
namespace Signature {

std::string PublicKeyOf(std::string_view secretKey);
std::string Make(std::string_view secretKey, std::string_view bytes);
bool IsGood(std::string_view publicKey, std::string_view bytes, std::string_view signature);

// Returns bytes that nobody can predict, for keys and other secrets.
std::string RandomBytes(size_t count);
// Turns the text from Crypto::Hex back into bytes. Returns nullopt for any other text.
std::optional<std::string> FromHex(std::string_view text);

}  // namespace Signature
