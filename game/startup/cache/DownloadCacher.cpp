/*
 * Maps a web address to a file path below the cache's root folder, and clears that root when a new
 * period begins. OnStart compares the stored clearing time with the current one. Clear then stores
 * a new time, which keeps later starts in the same period from clearing again.
 */
#include "game/startup/cache/DownloadCacher.h"

#include <algorithm>

#include "engine/files/Crypto.h"
#include "engine/files/UserFiles.h"
#include "engine/objects/Strings.h"
#include "engine/run/Device.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/SPrefs.h"

namespace {

// In these regions weeks begin on Sunday, and week 1 is the one with January 1.
constexpr std::string_view kSundayRegions[] = {"BR", "CA", "CO", "HK", "ID", "IL", "IN", "JP", "KR",
                                               "MX", "PE", "PH", "SA", "TH", "TW", "US", "ZA"};

// Replaces each character that isn't ASCII by one question mark.
std::string AsAscii(std::string_view text) {
  std::string ascii;
  for (const unsigned char byte : text) {
    // Continuation bytes of UTF-8 have the form 10xxxxxx. Skipping them turns the two bytes of "é"
    // into a single question mark.
    const bool continuesCharacter = (byte & 0xc0) == 0x80;
    if (!continuesCharacter) ascii += byte < 0x80 ? char(byte) : '?';
  }
  return ascii;
}

void StoreClearingTime() { SPrefs::SetString(DownloadCacher::lastCacheClearKey, GameUtilities::Now().ToText("G")); }

}  // namespace

int TimeUtility::GetWeeekNumber(DateTime date) {
  if (std::ranges::count(kSundayRegions, Device::Current().region) == 0) return date.WeekOfYear();
  // Adding the weekday of January 1 shifts the days so that weeks break on Sunday. In 2025 that
  // day is a Wednesday (3): January 4 gives (3 + 3) / 7 + 1 = 1, and Sunday, January 5, gives (4 +
  // 3) / 7 + 1 = 2.
  return (date.DayOfYear() - 1 + int(DateTime(date.Year(), 1, 1).DayOfWeek())) / 7 + 1;
}

void DownloadCacher::Describe(Description<DownloadCacher>& type) {
  type.Field("clearCacheTime", &DownloadCacher::clearCacheTime);
}

std::string DownloadCacher::PathOf(std::string_view url, std::string_view folderName) const {
  const bool isOwnFolder = !folderName.empty() && StaysInFolder(folderName);
  return Concat(mainFilePath, "/", isOwnFolder ? folderName : defaultFolderName, "/",
                Strings::Upper(Crypto::Hex(Crypto::Md5(AsAscii(url)))));
}

void DownloadCacher::OnStart() {
  const std::optional<DateTime> last = DateTime::Parse(SPrefs::GetString(lastCacheClearKey));
  // Without a readable time there is nothing to compare with, so the period starts now and stored
  // files stay.
  if (!last) return StoreClearingTime();
  if (IsNewPeriod(*last, GameUtilities::Now())) Clear();
}

bool DownloadCacher::IsNewPeriod(DateTime last, DateTime now) const {
  if (clearCacheTime == ClearCacheTime::DAILY) return last.Day() != now.Day();
  if (clearCacheTime == ClearCacheTime::WEEKLY) return !TimeUtility::IsInTheSameWeek(last, now);
  return last.Month() != now.Month();
}

void DownloadCacher::Clear() {
  UserFiles::Delete(mainFilePath);
  UserFiles::MakeFolder(mainFilePath);
  StoreClearingTime();
}
