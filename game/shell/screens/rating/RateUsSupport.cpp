/*
 * Weighs the stored rating state, the last win, the pause, the level and the playing time.
 */
#include "game/shell/screens/rating/RateUsSupport.h"

#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/GameTimeRecord.h"
#include "game/shell/screens/rating/AppRating.h"
#include "game/shell/screens/rating/RateUs.h"

namespace {

constexpr int kAlwaysOfferedLevel = 9;
constexpr int kFirstOfferedLevel = 8;

}  // namespace

bool RateUsSupport::CheckRateUsPopupOn() {
  if (SPrefs::GetBool(AppRating::InAppRatingIsDone) || !RateUs::IsLevelCompleted || SPrefs::HasKey(RateUsShowTime))
    return false;
  const int level = SPrefs::GetInt(DBKeys::Level);
  // Returns before the reset and the playing-time check, so neither applies at this level.
  if (level == kAlwaysOfferedLevel) return true;
  if (level < kFirstOfferedLevel) return false;
  // The win is used up even if the playing time turns out too short.
  RateUs::IsLevelCompleted = false;
  return GameTimeRecord::TimeInMin() >= showRateUsAfterMin;
}
