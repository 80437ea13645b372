/*
 * Derives 32 bytes from a password and a salt with scrypt and writes them as hexadecimal digits
 * behind a prefix.
 */
#include "engine/files/PasswordHash.h"

#include <openssl/evp.h>

#include <stdexcept>

#include "engine/files/Crypto.h"
#include "engine/objects/Strings.h"

namespace {

// Names the parameters below, with the cost as a power of two. Change them together.
constexpr std::string_view kKind = "scrypt-15-8-3 ";
constexpr uint64_t kCost = 1 << 15;
constexpr uint64_t kBlock = 8;
constexpr uint64_t kPasses = 3;
// scrypt needs 128 * kCost * kBlock bytes, which is 32 MB, and slightly more. With a lower limit
// it would fail.
constexpr uint64_t kMaxMemory = 64 << 20;
constexpr size_t kBytes = 32;

}  // namespace

std::string PasswordHash::Make(std::string_view password, std::string_view salt) {
  std::string proof(kBytes, '\0');
  if (EVP_PBE_scrypt(password.data(), password.size(), reinterpret_cast<const unsigned char*>(salt.data()), salt.size(),
                     kCost, kBlock, kPasses, kMaxMemory, reinterpret_cast<unsigned char*>(proof.data()),
                     proof.size()) != 1) {
    throw std::runtime_error("A password could not be hashed.");
  }
  return Concat(kKind, Crypto::Hex(proof));
}

bool PasswordHash::IsPlausible(std::string_view text) {
  return text.starts_with(kKind) && text.size() == kKind.size() + 2 * kBytes;
}
