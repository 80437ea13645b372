#include "engine/files/Crypto.h"

#include <gtest/gtest.h>

namespace {

using namespace Crypto;

TEST(CryptoTest, GivesThePublishedValues) {
  EXPECT_EQ(Hex(Md5("abc")), "900150983cd24fb0d6963f7d28e17f72");
  EXPECT_EQ(Hex(Sha256({})), "e3b0c44298fc1c149afbf4c8996fb92427ae41e4649b934ca495991b7852b855");
  EXPECT_EQ(Hex(HmacSha256("Jefe", "what do ya want for nothing?")),
            "5bdcc146bf60754e6a042426089575c75a003f089d2739839dec58b964ec3843");
}

TEST(CryptoTest, TheCipherPadsAndRefusesWhatDoesNotFit) {
  const std::string key(32, '\0');
  const std::string block(16, '\0');
  const std::string cipher = Encrypt(block, key, block).value();
  EXPECT_EQ(cipher.size(), 32u);
  EXPECT_EQ(Hex(cipher.substr(0, 16)), "dc95c078a2408989ad48a21492842087");
  EXPECT_EQ(Decrypt(cipher, key, block), block);
  EXPECT_EQ(Decrypt(cipher.substr(0, 16), key, block), std::nullopt);
  EXPECT_EQ(Encrypt("text", "short key", block), std::nullopt);
}

TEST(CryptoTest, Base64ReadsBackAndIsStrict) {
  for (const char* bytes : {"", "f", "fo", "foo", "foob\xff"}) EXPECT_EQ(FromBase64(ToBase64(bytes)), bytes);
  EXPECT_EQ(FromBase64("Zm9v\r\nYg=="), "foob");
  for (const char* bad : {"Zm9", "Zm=v", "Z===", "Zg==Zg==", "{\"a\":12}"})
    EXPECT_EQ(FromBase64(bad), std::nullopt) << bad;
}

}  // namespace
