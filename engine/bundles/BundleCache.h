#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// What "<address>.sum" says of an archive: "<length> <SHA-256 in hex>".
struct BundleSum {
  static std::optional<BundleSum> Parse(std::string_view line);
  // For every thread.
  bool Fits(std::string_view bytes) const;

  int64_t length = 0;
  std::string digest;
};

// The folder bundles/<name>/ of the data folder. An archive is named after its digest, and counts only once the
// small file beside it names it with a version: so a kill at any moment leaves the old bundle or the new one.
namespace BundleCache {

std::optional<BundleSum> Find(const std::string& name, int version);
// For UserFiles.
std::string ArchiveOf(const std::string& name, const BundleSum& sum);
bool Enter(const std::string& name, int version, const BundleSum& sum);
void Forget(const std::string& name);
// Deletes what is neither entered nor `inUse`.
void Sweep(const std::string& name, const std::filesystem::path& inUse);
std::vector<std::string> Names();

}  // namespace BundleCache
