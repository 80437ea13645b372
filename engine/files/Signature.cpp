/*
 * Makes and checks Ed25519 signatures with OpenSSL, from raw keys held in strings. The functions
 * share no state: those that need a key or a context build their own, and the unique pointers free
 * it on every path. PublicKeyOf and Make report a failure as an empty string, IsGood as false, and
 * RandomBytes throws.
 */
#include "engine/files/Signature.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <memory>
#include <stdexcept>

namespace {

using Key = std::unique_ptr<EVP_PKEY, void (*)(EVP_PKEY*)>;
using Signing = std::unique_ptr<EVP_MD_CTX, void (*)(EVP_MD_CTX*)>;

constexpr size_t kPublicKeyBytes = 32;
constexpr size_t kSignatureBytes = 64;

const unsigned char* In(std::string_view bytes) { return reinterpret_cast<const unsigned char*>(bytes.data()); }
unsigned char* Out(std::string& bytes) { return reinterpret_cast<unsigned char*>(bytes.data()); }

Key SecretKey(std::string_view bytes) {
  return {EVP_PKEY_new_raw_private_key(EVP_PKEY_ED25519, nullptr, In(bytes), bytes.size()), EVP_PKEY_free};
}

}  // namespace

std::string Signature::PublicKeyOf(std::string_view secretKey) {
  const Key key = SecretKey(secretKey);
  std::string bytes(kPublicKeyBytes, '\0');
  size_t size = bytes.size();
  // The key is null if the secret key isn't 32 bytes long, and then the result is empty.
  return key && EVP_PKEY_get_raw_public_key(key.get(), Out(bytes), &size) == 1 ? bytes : "";
}

std::string Signature::Make(std::string_view secretKey, std::string_view bytes) {
  const Key key = SecretKey(secretKey);
  const Signing signing(EVP_MD_CTX_new(), EVP_MD_CTX_free);
  std::string signature(kSignatureBytes, '\0');
  size_t size = signature.size();
  // The digest argument is null because Ed25519 does its own hashing. It also needs the whole
  // message in one call.
  const bool isDone = key && EVP_DigestSignInit(signing.get(), nullptr, nullptr, nullptr, key.get()) == 1 &&
                      EVP_DigestSign(signing.get(), Out(signature), &size, In(bytes), bytes.size()) == 1;
  return isDone ? signature : "";
}

bool Signature::IsGood(std::string_view publicKey, std::string_view bytes, std::string_view signature) {
  const Key key(EVP_PKEY_new_raw_public_key(EVP_PKEY_ED25519, nullptr, In(publicKey), publicKey.size()), EVP_PKEY_free);
  const Signing signing(EVP_MD_CTX_new(), EVP_MD_CTX_free);
  // EVP_DigestVerify can return negative numbers for errors, so only exactly 1 counts as a match.
  return key && EVP_DigestVerifyInit(signing.get(), nullptr, nullptr, nullptr, key.get()) == 1 &&
         EVP_DigestVerify(signing.get(), In(signature), signature.size(), In(bytes), bytes.size()) == 1;
}

std::string Signature::RandomBytes(size_t count) {
  std::string bytes(count, '\0');
  if (RAND_bytes(Out(bytes), int(count)) != 1) throw std::runtime_error("There is no randomness.");
  return bytes;
}

std::optional<std::string> Signature::FromHex(std::string_view text) {
  constexpr std::string_view kDigits = "0123456789abcdef";
  // Capital letters are refused too. An empty text passes and gives empty bytes, not nullopt.
  if (text.size() % 2 != 0 || text.find_first_not_of(kDigits) != text.npos) return {};
  std::string bytes;
  // For "a3", this adds the byte 10 * 16 + 3 = 163.
  for (size_t i = 0; i < text.size(); i += 2) bytes += char(kDigits.find(text[i]) * 16 + kDigits.find(text[i + 1]));
  return bytes;
}
