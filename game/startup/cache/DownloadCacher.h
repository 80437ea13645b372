#pragma once

#include <string>
#include <string_view>

#include "engine/objects/Component.h"
#include "engine/time/DateTime.h"

// A cache is cleared when this part of the date differs from that of the last clearing; the others do not count.
NAMED_ENUM(ClearCacheTime, DAILY, WEEKLY, MONTHLY);

namespace TimeUtility {

// As the device's region counts the weeks of a year.
int GetWeeekNumber(DateTime date);
inline bool IsInTheSameWeek(DateTime a, DateTime b) { return GetWeeekNumber(a) == GetWeeekNumber(b); }

}  // namespace TimeUtility

// What the caches of web pictures and web texts share: files named by the digest of their address, and the clearing
// at the start. They share the time of the last clearing too, so in a new period only the first to start is cleared.
class DownloadCacher : public Component {
 public:
  static constexpr char defaultFolderName[] = "DownloadCache";
  static constexpr char lastCacheClearKey[] = "LastCacheClearTime";

  static void Describe(Description<DownloadCacher>& type);

  // In the data folder. An empty folder name is the default one.
  std::string PathOf(std::string_view url, std::string_view folderName = {}) const;

  void OnStart() override;

  ClearCacheTime clearCacheTime = ClearCacheTime::DAILY;

 protected:
  explicit DownloadCacher(std::string_view root) : mainFilePath(root) {}
  void Clear();

 private:
  bool IsNewPeriod(DateTime last, DateTime now) const;

  std::string mainFilePath;
};
