#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The length and the checksum of an archive. The server has them beside it, in "<address>.sum": "<length> <SHA-256 in
// hex>".
struct BundleSum {
  static std::optional<BundleSum> Parse(std::string_view line);
  // These two can be called from any thread.
  bool Fits(std::string_view bytes) const;
  bool FitsFile(const std::filesystem::path& file) const;

  int64_t length = 0;
  std::string digest;
};

// The downloaded bundles. Each has a folder bundles/<name>/ in the data folder, with an archive that is named after its
// checksum. The archive only counts when entry.json beside it names it and its version. So if the game is killed at any
// moment, either the old bundle or the new one is there.
namespace BundleCache {

std::optional<BundleSum> Find(const std::string& name, int version);
// Returns the length and the checksum of the archive that entry.json names, whatever its version.
std::optional<BundleSum> EntrySum(const std::string& name);
// Returns the archive's path for UserFiles.
std::string ArchiveOf(const std::string& name, const BundleSum& sum);
bool WriteEntry(const std::string& name, int version, const BundleSum& sum);
// Marks the bundle as outdated, so that it is downloaded again. Until the new one is there, the old one can still be
// used.
void Outdate(const std::string& name);
bool IsOutdated(const std::string& name);
void Forget(const std::string& name);
// Deletes all files of this bundle that entry.json does not name and nobody reads from.
void Sweep(const std::string& name);
std::vector<std::string> Names();

}  // namespace BundleCache
