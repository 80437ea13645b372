#include "game/meta/mansion/episodes/GiftRecord.h"

#include <algorithm>

#include "engine/json/Json.h"
#include "engine/objects/Description.h"
#include "engine/objects/Strings.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/cloudsave/GivenOnce.h"

void GiftRecord::Describe(Description<GiftRecord>& type) {
  type.Field("Item1", &GiftRecord::episode).Field("Item2", &GiftRecord::granted);
}

GiftRecord GiftRecord::Load() {
  GiftRecord record{"", std::nullopt};
  const bool isRead = Json::ReadInto(record, SPrefs::GetString(DBKeys::EpisodeCompletedRewardInfos));
  return isRead && !record.episode.empty() ? record : GiftRecord();
}

void GiftRecord::Clear() { SPrefs::SetString(DBKeys::EpisodeCompletedRewardInfos, ""); }

void GiftRecord::NoteGiven(int episode, int rewardId, const std::vector<ItemAmountPair>& rewards) {
  GivenOnce::Note(Concat("StoryGift ", episode, " ", rewardId), GivenOnce::Time::ForGood(), rewards);
}

void GiftRecord::Save() const { SPrefs::SetString(DBKeys::EpisodeCompletedRewardInfos, Json::Write(*this)); }

bool GiftRecord::Has(int rewardId) const { return granted && std::ranges::count(*granted, rewardId) > 0; }
