/*
 * Wraps OpenSSL for callers that keep bytes in strings. Hash and Cipher do the shared work, with
 * In and Out as pointer casts. Buffers get their full size before OpenSSL writes into them, and
 * are cut afterwards where the result can be shorter.
 */
#include "engine/files/Crypto.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/hmac.h>

#include <memory>

namespace {

constexpr size_t kKeyBytes = 32;
constexpr size_t kBlockBytes = 16;

const unsigned char* In(std::string_view bytes) {
  // An empty view may hold a null pointer, so OpenSSL gets a real address instead.
  return reinterpret_cast<const unsigned char*>(bytes.empty() ? "" : bytes.data());
}

unsigned char* Out(std::string& bytes) { return reinterpret_cast<unsigned char*>(bytes.data()); }

std::string Hash(const EVP_MD* kind, std::string_view bytes) {
  std::string digest(EVP_MD_get_size(kind), '\0');
  EVP_Digest(In(bytes), bytes.size(), Out(digest), nullptr, kind, nullptr);
  return digest;
}

std::optional<std::string> Cipher(bool encrypt, std::string_view bytes, std::string_view key, std::string_view vector) {
  // OpenSSL takes the key and the vector without their lengths and would read past the end of
  // shorter ones.
  if (key.size() != kKeyBytes || vector.size() != kBlockBytes) return std::nullopt;
  const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
  // Padding adds 1 to 16 bytes, so one more block is enough room: 20 bytes become 32, and 16 also
  // become 32.
  std::string result(bytes.size() + kBlockBytes, '\0');
  int body = 0;
  int tail = 0;
  if (!EVP_CipherInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, In(key), In(vector), encrypt) ||
      !EVP_CipherUpdate(context.get(), Out(result), &body, In(bytes), int(bytes.size())) ||
      !EVP_CipherFinal_ex(context.get(), Out(result) + body, &tail)) {
    return std::nullopt;
  }
  // Update writes `body` bytes and Final the `tail` after them. Decrypting 32 bytes that hold 20
  // gives 16 + 4.
  result.resize(body + tail);
  return result;
}

}  // namespace

std::string Crypto::Md5(std::string_view bytes) { return Hash(EVP_md5(), bytes); }
std::string Crypto::Sha256(std::string_view bytes) { return Hash(EVP_sha256(), bytes); }

std::string Crypto::HmacSha256(std::string_view key, std::string_view bytes) {
  std::string digest(EVP_MD_get_size(EVP_sha256()), '\0');
  HMAC(EVP_sha256(), In(key), int(key.size()), In(bytes), bytes.size(), Out(digest), nullptr);
  return digest;
}

bool Crypto::AreEqual(std::string_view a, std::string_view b) {
  return a.size() == b.size() && CRYPTO_memcmp(In(a), In(b), a.size()) == 0;
}

std::optional<std::string> Crypto::Encrypt(std::string_view plain, std::string_view key, std::string_view vector) {
  return Cipher(true, plain, key, vector);
}

std::optional<std::string> Crypto::Decrypt(std::string_view cipher, std::string_view key, std::string_view vector) {
  return Cipher(false, cipher, key, vector);
}

std::string Crypto::Hex(std::string_view bytes) {
  constexpr std::string_view kDigits = "0123456789abcdef";
  std::string text;
  // The bytes must be unsigned, or those from 128 up would give negative indexes. 175 gives 10 and
  // 15, so "af".
  for (const unsigned char byte : bytes) text += {kDigits[byte / 16], kDigits[byte % 16]};
  return text;
}

std::string Crypto::ToBase64(std::string_view bytes) {
  // Each started group of 3 bytes takes 4 signs, and EVP_EncodeBlock adds a zero at the end. For 4
  // bytes that is 8 + 1; the resize drops the zero.
  std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
  text.resize(EVP_EncodeBlock(Out(text), In(bytes), int(bytes.size())));
  return text;
}

std::optional<std::string> Crypto::FromBase64(std::string_view text) {
  std::string signs(text);
  std::erase_if(signs, [](char sign) { return sign == ' ' || sign == '\t' || sign == '\r' || sign == '\n'; });
  // Counts from the first '=' to the end, or 0 without one. "TQ==" has 2; "T=Q=" has 3 and is
  // refused.
  const size_t padding = signs.size() - std::min(signs.find('='), signs.size());
  if (signs.size() % 4 != 0 || padding > 2 || (padding > 0 && !signs.ends_with('='))) return std::nullopt;

  std::string bytes(signs.size() / 4 * 3, '\0');
  // EVP_DecodeBlock decodes '=' as zero bits and counts those bytes too. "TQ==" gives 3 bytes, of
  // which the last 2 are then cut off.
  if (EVP_DecodeBlock(Out(bytes), In(signs), int(signs.size())) != int(bytes.size())) return std::nullopt;
  bytes.resize(bytes.size() - padding);
  return bytes;
}
