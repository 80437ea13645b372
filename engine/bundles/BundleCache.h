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
  bool FitsFile(const std::filesystem::path& file) const;

  int64_t length = 0;
  std::string digest;
};

// The folder bundles/<name>/ of the data folder. An archive is named after its digest, and counts only once the
// small file beside it names it with a version: so a kill at any moment leaves the old bundle or the new one.
namespace BundleCache {

std::optional<BundleSum> Find(const std::string& name, int version);
// Of whatever version.
std::optional<BundleSum> Entered(const std::string& name);
// For UserFiles.
std::string ArchiveOf(const std::string& name, const BundleSum& sum);
bool Enter(const std::string& name, int version, const BundleSum& sum);
// What is entered holds until another is.
void Outdate(const std::string& name);
bool IsOutdated(const std::string& name);
void Forget(const std::string& name);
// Deletes what is neither entered nor in use.
void Sweep(const std::string& name);
std::vector<std::string> Names();

}  // namespace BundleCache
