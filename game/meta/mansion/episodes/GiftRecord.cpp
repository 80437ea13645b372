/*
 * Keeps the list of paid gifts of one episode in the preferences as JSON, and pays gifts through
 * Payouts. The two are separate: Save replaces the single stored record, while Payouts knows each
 * gift by its own name for good.
 */
#include "game/meta/mansion/episodes/GiftRecord.h"

#include <algorithm>

#include "engine/json/Json.h"
#include "engine/objects/Description.h"
#include "engine/objects/Strings.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"

void GiftRecord::Describe(Description<GiftRecord>& type) {
  type.Field("Item1", &GiftRecord::episode).Field("Item2", &GiftRecord::granted);
}

namespace {

// Episode 2 and reward 3 give "StoryGift 2 3". Pay and IsPaid must share this format; if it
// changed, gifts paid under the old name would count as unpaid.
std::string GiftName(int episode, int rewardId) { return Concat("StoryGift ", episode, " ", rewardId); }

}  // namespace

GiftRecord GiftRecord::Load() {
  // Starts without the defaults, so that a field missing from the stored text can be noticed.
  GiftRecord record{"", std::nullopt};
  const bool isRead = Json::ReadInto(record, SPrefs::GetString(DBKeys::EpisodeCompletedRewardInfos));
  return isRead && !record.episode.empty() ? record : GiftRecord();
}

void GiftRecord::Clear() { SPrefs::SetString(DBKeys::EpisodeCompletedRewardInfos, ""); }

bool GiftRecord::IsPaid(int episode, int rewardId) {
  return Payouts::IsPaid(GiftName(episode, rewardId), Payouts::Round::ForGood());
}

Payouts::Receipt GiftRecord::Pay(int episode, int rewardId, const Payouts::Items& rewards, std::string_view title) {
  return Payouts::Pay(GiftName(episode, rewardId), Payouts::Round::ForGood(), rewards, title);
}

void GiftRecord::Save() const { SPrefs::SetString(DBKeys::EpisodeCompletedRewardInfos, Json::Write(*this)); }

bool GiftRecord::Has(int rewardId) const { return granted && std::ranges::count(*granted, rewardId) > 0; }

bool GiftRecord::IsOf(int episodeNo) const { return episode == Concat(episodeNo); }
