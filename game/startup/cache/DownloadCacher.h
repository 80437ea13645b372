#pragma once

#include <string>
#include <string_view>

#include "engine/objects/Component.h"
#include "engine/time/DateTime.h"

// When a cache is cleared: when the day of the month, the week's number or the month differs from the last time. The
// rest of the date is ignored, so exactly a month later DAILY clears nothing.
NAMED_ENUM(ClearCacheTime, DAILY, WEEKLY, MONTHLY);

namespace TimeUtility {

// Returns the number of the week in its year. How weeks are counted depends on the device's region.
int GetWeeekNumber(DateTime date);
inline bool IsInTheSameWeek(DateTime a, DateTime b) { return GetWeeekNumber(a) == GetWeeekNumber(b); }

}  // namespace TimeUtility

// The base of the caches for pictures and texts from the web. A file's name is the hash of its address. All caches
// share the time of the last clearing. So in a new period, only the cache that starts first is cleared.
class DownloadCacher : public Component {
 public:
  static constexpr char defaultFolderName[] = "DownloadCache";
  static constexpr char lastCacheClearKey[] = "LastCacheClearTime";

  static void Describe(Description<DownloadCacher>& type);

  // Returns the file's path in the data folder. Without a folder name it uses `defaultFolderName`.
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
