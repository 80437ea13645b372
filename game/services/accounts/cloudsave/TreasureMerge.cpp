#include "game/services/accounts/cloudsave/TreasureMerge.h"

#include "engine/objects/Strings.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/MyDB.h"
#include "game/services/accounts/cloudsave/SavedValues.h"

namespace {

// In ticks; 0 for none. An end that a wrong clock has put into the far future would stop the treasure.
int64_t PhaseEndIn(const std::string& text) {
  constexpr int kDaysOfLongestPhase = 6;
  const int64_t end = std::strtoll(text.c_str(), nullptr, 10);
  return end <= GameUtilities::Now().AddDays(kDaysOfLongestPhase).Ticks() ? end : 0;
}

int64_t PhaseEndOf(const Fields& document) {
  const auto end = document.find(Concat(ProgressDocuments::OtherStringMarker, ProgressDocuments::TreasurePhaseEndKey));
  return end == document.end() ? 0 : PhaseEndIn(end->second.AsText().value_or(""));
}

}  // namespace

std::vector<Fields> TreasureMerge::Reconciled(std::vector<Fields> documents) {
  const int64_t own = PhaseEndIn(MyDB::GetStringData(ProgressDocuments::TreasurePhaseEndKey));
  for (Fields& document : documents) {
    if (!document.contains(DBKeys::totalSaleOfferCollectedRewardCount)) continue;
    const int64_t theirs = PhaseEndOf(document);
    if (theirs > own) SavedValues::Clear(SavedValues::OfTreasure);
    if (theirs < own || theirs == 0) SavedValues::Drop(SavedValues::OfTreasure, document);
  }
  return documents;
}
