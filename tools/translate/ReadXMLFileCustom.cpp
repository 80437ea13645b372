/*
 * Takes keys and their translations out of tagged text by plain text search, without an XML
 * parser. BlocksOf finds the blocks of a tag, and ReadString pairs keys with arrays by position in
 * `outPutOfParse`, on which the other methods work. Call RemoveSpaceAndNewline before
 * RemoveDuplicateKeys, so that marked keys that differ only in line breaks count as the same.
 */
#include "tools/translate/ReadXMLFileCustom.h"

#include <algorithm>
#include <unordered_set>

#include "engine/objects/Log.h"

namespace {

constexpr std::string_view kMarksOfOneLineKeys[] = {"<color=#316c00>[[", "[CatName]", "[[PlayerName]]"};

std::vector<std::string> BlocksOf(std::string_view text, std::string_view tag) {
  const std::string open = Concat("<", tag, ">");
  const std::string close = Concat("</", tag, ">");
  std::vector<std::string> blocks;
  // Each search goes on behind the last block. In "<key>A</key><key>B</key>" the first block has
  // 12 characters, so the second search starts at 12. The opening tag must fit exactly, so one
  // with attributes isn't found.
  for (size_t start = text.find(open); start != text.npos; start = text.find(open, start + blocks.back().size())) {
    const size_t end = text.find(close, start);
    // Without a closing tag the search ends, but the blocks before it still count.
    if (end == text.npos) break;
    blocks.emplace_back(text.substr(start, end + close.size() - start));
  }
  return blocks;
}

}  // namespace

std::vector<std::string> ReadXMLFileCustom::ReadAllKeyTag(std::string_view text) { return BlocksOf(text, "key"); }

std::vector<std::string> ReadXMLFileCustom::ReadAllArrayTag(std::string_view text) { return BlocksOf(text, "array"); }

std::vector<std::string> ReadXMLFileCustom::ReadAllStringKey(std::string_view text) { return BlocksOf(text, "string"); }

std::string ReadXMLFileCustom::ExtractString(std::string_view s, std::string_view tag) {
  const std::vector<std::string> blocks = BlocksOf(s, tag);
  if (blocks.empty()) return {};
  // The first > and the last < belong to the tag itself, so markup inside the text, such as a
  // colour, is kept.
  const size_t start = blocks[0].find('>') + 1;
  return blocks[0].substr(start, blocks[0].rfind('<') - start);
}

void ReadXMLFileCustom::ReadString() {
  outPutOfParse.clear();
  const std::vector<std::string> keys = ReadAllKeyTag(textFile);
  std::vector<std::string> arrays = ReadAllArrayTag(textFile);
  // With fewer arrays than keys, the last keys get empty blocks and so no texts. Surplus arrays
  // are dropped.
  arrays.resize(keys.size());
  for (size_t i = 0; i < keys.size(); ++i) {
    XML_KeyValuePair& pair = outPutOfParse.emplace_back();
    pair.mainKey = ExtractString(keys[i], "key");
    Log::Info(pair.mainKey);
    for (const std::string& block : ReadAllStringKey(arrays[i]))
      pair.languageStrings.push_back(ExtractString(block, "string"));
  }
}

void ReadXMLFileCustom::RemoveSpaceAndNewline() {
  for (XML_KeyValuePair& pair : outPutOfParse) {
    const auto isInKey = [&](std::string_view mark) { return pair.mainKey.find(mark) != std::string::npos; };
    if (std::ranges::none_of(kMarksOfOneLineKeys, isInKey)) continue;
    // Spaces stay. Only the key changes, so RecheckKeyAndEnglishKey warns afterwards if the
    // English text still has its line breaks.
    std::erase_if(pair.mainKey, [](char letter) { return letter == '\t' || letter == '\n' || letter == '\r'; });
  }
}

void ReadXMLFileCustom::RecheckKeyAndEnglishKey() const {
  for (const XML_KeyValuePair& pair : outPutOfParse) {
    const std::string english = pair.languageStrings.empty() ? "" : pair.languageStrings.front();
    if (pair.mainKey != english) Log::Warning("Main Key ", pair.mainKey, " and translation ", english, " is not same!");
  }
}

void ReadXMLFileCustom::FindInList() const {
  bool found = false;
  for (size_t i = 0; i < outPutOfParse.size(); ++i) {
    if (outPutOfParse[i].mainKey != valueToFind) continue;
    Log::Error("Found Key at ", i, " , key ", valueToFind);
    found = true;
  }
  if (!found) Log::Error("Not Found Key", valueToFind);
}

void ReadXMLFileCustom::RemoveDuplicateKeys() {
  std::unordered_set<std::string> seen;
  // `insert` reports false for a key seen before, so the first entry of each key stays, with its
  // own translations.
  std::erase_if(outPutOfParse, [&](const XML_KeyValuePair& pair) { return !seen.insert(pair.mainKey).second; });
  Log::Error("Removed Duplicate keys");
}
