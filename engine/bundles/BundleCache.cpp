/*
 * Keeps the record of downloaded archives on the disk. For each name, entry.json holds a version
 * and a sum, and the archive's file name is made from the sum's digest. A caller stores the
 * archive first, then calls WriteEntry to make it count, and then Sweep to delete what the entry
 * doesn't name.
 */
#include "engine/bundles/BundleCache.h"

#include <charconv>

#include "engine/files/Archive.h"
#include "engine/files/Crypto.h"
#include "engine/files/UserFiles.h"
#include "engine/json/Node.h"
#include "engine/objects/Strings.h"

namespace {

constexpr std::string_view kFolder = "bundles";
constexpr size_t kDigestLength = 64;
constexpr char kOutdated[] = "outdated";

std::string FolderOf(const std::string& name) { return Concat(kFolder, "/", name, "/"); }
std::string EntryOf(const std::string& name) { return FolderOf(name) + "entry.json"; }

// A missing entry becomes an empty object. Its sum can't be parsed, so callers see it as no
// archive.
Json::Node ReadEntry(const std::string& name) { return Json::Parse(UserFiles::Read(EntryOf(name)).value_or("{}")); }

}  // namespace

std::optional<BundleSum> BundleSum::Parse(std::string_view line) {
  const std::vector<std::string> words = Strings::Split(Strings::Trim(line), ' ');
  if (words.size() != 2) return std::nullopt;
  BundleSum sum{.digest = Strings::Lower(words[1])};
  const char* const last = words[0].data() + words[0].size();
  // from_chars stops at the first character that is no digit, so "12x" is refused. A number that
  // is too large leaves length at 0, which is refused as well.
  if (std::from_chars(words[0].data(), last, sum.length).ptr != last || sum.length <= 0) return std::nullopt;
  const bool isHex = sum.digest.find_first_not_of("0123456789abcdef") == std::string::npos;
  return isHex && sum.digest.size() == kDigestLength ? std::optional(sum) : std::nullopt;
}

bool BundleSum::Fits(std::string_view bytes) const {
  return int64_t(bytes.size()) == length && Crypto::Hex(Crypto::Sha256(bytes)) == digest;
}

bool BundleSum::FitsFile(const std::filesystem::path& file) const {
  const std::optional<std::string> bytes = ReadWholeFile(file);
  return bytes && Fits(*bytes);
}

std::optional<BundleSum> BundleCache::Find(const std::string& name, int version) {
  const Json::Node entry = ReadEntry(name);
  const std::optional<BundleSum> sum = BundleSum::Parse(entry["sum"].Text());
  const bool holds = sum && entry["version"].AsInteger() == version;
  // Compares only the size, which is quick but doesn't notice changed bytes. BundleFetch and
  // Bundles check the digest on a worker.
  return holds && UserFiles::Size(ArchiveOf(name, *sum)) == sum->length ? sum : std::nullopt;
}

std::optional<BundleSum> BundleCache::EntrySum(const std::string& name) {
  return BundleSum::Parse(ReadEntry(name)["sum"].Text());
}

std::string BundleCache::ArchiveOf(const std::string& name, const BundleSum& sum) {
  return FolderOf(name) + sum.digest + ".zip";
}

bool BundleCache::WriteEntry(const std::string& name, int version, const BundleSum& sum) {
  // Starts from an empty node, so a mark from Outdate is gone after this.
  Json::Node entry;
  entry.Set("version", version);
  entry.Set("sum", Concat(sum.length, " ", sum.digest));
  return UserFiles::Write(EntryOf(name), entry.ToText());
}

void BundleCache::Outdate(const std::string& name) {
  Json::Node entry = ReadEntry(name);
  // Without a sum there is no archive to mark, and a second mark would only cost another write.
  if (!entry.Has("sum") || entry.Bool(kOutdated, false)) return;
  entry.Set(kOutdated, true);
  UserFiles::Write(EntryOf(name), entry.ToText());
}

bool BundleCache::IsOutdated(const std::string& name) { return ReadEntry(name).Bool(kOutdated, false); }

void BundleCache::Forget(const std::string& name) { UserFiles::Delete(EntryOf(name)); }

void BundleCache::Sweep(const std::string& name) {
  const std::optional<BundleSum> entered = EntrySum(name);
  for (const std::string& file : UserFiles::List(FolderOf(name))) {
    const std::string path = FolderOf(name) + file;
    // If the entry has no readable sum, entry.json is deleted too.
    const bool isEntered = entered && (path == EntryOf(name) || path == ArchiveOf(name, *entered));
    // An archive in use stays on the disk until a later Sweep.
    if (!isEntered && !Archive::IsInUse(UserFiles::PathOf(path))) UserFiles::Delete(path);
  }
}

std::vector<std::string> BundleCache::Names() { return UserFiles::ListFolders(kFolder); }
