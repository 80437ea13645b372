/*
 * Builds a zip archive in memory. Each file goes into the body with its header, and an entry that
 * points to it goes into the directory, which follows the body and is closed by an end record.
 */
#include "tests/support/Zip.h"

#include <cstdint>

namespace {

constexpr uint32_t kCrcPolynomial = 0xEDB88320;
constexpr size_t kZipVersion = 20;

// Writes the lowest byte first, as the format demands: Number(258, 2) gives the bytes 2 and 1.
std::string Number(size_t value, int bytes) {
  std::string text;
  for (int i = 0; i < bytes; ++i) text += char(value >> (8 * i));
  return text;
}

std::string Zeros(size_t count) { return std::string(count, '\0'); }

uint32_t Crc(const std::string& bytes) {
  uint32_t crc = ~0u;
  for (const unsigned char byte : bytes) {
    crc ^= byte;
    for (int bit = 0; bit < 8; ++bit) crc = (crc >> 1) ^ (crc & 1 ? kCrcPolynomial : 0);
  }
  return ~crc;
}

}  // namespace

std::string Zip(const std::vector<std::pair<std::string, std::string>>& files) {
  std::string body;
  std::string directory;
  for (const auto& [name, content] : files) {
    const std::string size = Number(content.size(), 4);
    // The size stands here twice, as packed and unpacked size, because nothing is compressed.
    const std::string facts =
        Number(kZipVersion, 2) + Zeros(8) + Number(Crc(content), 4) + size + size + Number(name.size(), 2) + Zeros(2);
    // Must come before the body grows, because body.size() is where this file will start. After a
    // first file "a" with the content "hi", the second starts at 30 + 1 + 2 = 33.
    directory += "PK\1\2" + Number(kZipVersion, 2) + facts + Zeros(10) + Number(body.size(), 4) + name;
    body += "PK\3\4" + facts + name + content;
  }
  const std::string count = Number(files.size(), 2);
  return body + directory + "PK\5\6" + Zeros(4) + count + count + Number(directory.size(), 4) + Number(body.size(), 4) +
         Zeros(2);
}
