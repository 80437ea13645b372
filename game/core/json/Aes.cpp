/*
 * Wraps the engine's Crypto calls. The text forms go through Base64 and then share the byte forms,
 * and a failure at any step is passed on as std::nullopt.
 */
#include "game/core/json/Aes.h"

#include "engine/files/Crypto.h"
#include "engine/objects/Strings.h"

namespace Aes {

std::optional<std::string> Encrypt(std::string_view plainText, std::string_view key, std::string_view iv) {
  const std::optional<std::string> cipher = EncryptToBytes(plainText, key, iv);
  return cipher ? std::optional(Crypto::ToBase64(*cipher)) : std::nullopt;
}

std::optional<std::string> EncryptToBytes(std::string_view plain, std::string_view key, std::string_view iv) {
  return Crypto::Encrypt(plain, key, iv);
}

std::optional<std::string> Decrypt(std::string_view cipherText, std::string_view key, std::string_view iv) {
  // Decoding a URL form turns the "+" of Base64 into a space, so this puts it back before the text
  // is decoded.
  const std::optional<std::string> cipher = Crypto::FromBase64(Strings::Replace(cipherText, " ", "+"));
  std::optional<std::string> plain = cipher ? DecryptBytes(*cipher, key, iv) : std::nullopt;
  while (plain && plain->ends_with('\0')) plain->pop_back();
  return plain;
}

std::optional<std::string> DecryptBytes(std::string_view cipher, std::string_view key, std::string_view iv) {
  return Crypto::Decrypt(cipher, key, iv);
}

std::optional<std::string> DecryptToBytes(std::string_view cipher, std::string_view key, std::string_view iv) {
  std::optional<std::string> plain = DecryptBytes(cipher, key, iv);
  // The padding is already gone here. For example, 20 bytes of text have a cipher of 32 bytes, so
  // 12 zero bytes are added.
  if (plain) plain->resize(cipher.size());
  return plain;
}

}  // namespace Aes
