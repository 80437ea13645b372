#include "game/services/accounts/cloudsave/SeasonPassMerge.h"

#include <algorithm>

#include "engine/objects/Strings.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/ports/EventPeriodsPort.h"
#include "game/services/accounts/cloudsave/SavedValues.h"

namespace {

using PassPeriod = std::optional<DateTime>;

PassPeriod PassPeriodIn(const Fields& document) {
  const auto id = document.find(Concat(ProgressDocuments::OtherStringMarker, DBKeys::SeasonPassActiveID));
  return id == document.end() ? std::nullopt : SeasonPassMerge::PeriodOf(id->second.Text());
}

}  // namespace

std::string SeasonPassMerge::JoinIds(const std::string& own, const std::string& theirs) {
  std::vector<std::string> ids;
  for (const std::string& id : Strings::Split(Concat(own, "$", theirs), '$')) {
    if (!id.empty() && std::ranges::find(ids, id) == ids.end()) ids.push_back(id);
  }
  return Strings::Join(ids, "$");
}

std::optional<DateTime> SeasonPassMerge::PeriodOf(std::string_view passID) {
  const std::vector<std::string> parts = Strings::Split(passID, '#');
  return parts.size() > 1 ? DateTime::Parse(parts[1]) : std::nullopt;
}

SeasonPassMerge::Keys SeasonPassMerge::Keys::Stored() {
  Keys keys;
  for (const SavedValues::Value& value : SavedValues::All()) {
    if (value.Is(SavedValues::OfPass)) keys.values[value.key] = value.Own();
  }
  return keys;
}

SeasonPassMerge::Keys SeasonPassMerge::Keys::In(const Fields& document) {
  Keys keys;
  for (const SavedValues::Value& value : SavedValues::All()) {
    const auto theirs = document.find(value.Field());
    if (value.Is(SavedValues::OfPass) && theirs != document.end()) keys.values.emplace(value.key, theirs->second);
  }
  return keys;
}

void SeasonPassMerge::Keys::Store() const {
  for (const SavedValues::Value& value : SavedValues::All()) {
    const auto own = values.find(value.key);
    if (value.Is(SavedValues::OfPass)) value.Store(own == values.end() ? FieldValue() : own->second);
  }
}

std::optional<SeasonPassMerge::Keys> SeasonPassMerge::LeftBy(const std::vector<Fields>& documents) {
  // For longer no device remembers what was claimed.
  constexpr int kDaysOfPass = 28;
  const PassPeriod ownPeriod = PeriodOf(SPrefs::GetString(DBKeys::SeasonPassActiveID));
  for (const Fields& document : documents) {
    const PassPeriod period = PassPeriodIn(document);
    if (!period || !ownPeriod || period == ownPeriod) continue;
    if (std::max(*period, *ownPeriod) > std::min(*period, *ownPeriod).AddDays(kDaysOfPass)) continue;
    return period > ownPeriod ? Keys::Stored() : Keys::In(document);
  }
  return std::nullopt;
}

void SeasonPassMerge::Pay(const Keys& left) {
  const Keys own = Keys::Stored();
  left.Store();
  EventPeriodsPort::Get().BeginAnew("Cafe_Pass", [&] { own.Store(); });
}

std::vector<Fields> SeasonPassMerge::Reconciled(std::vector<Fields> documents) {
  const PassPeriod own = PeriodOf(SPrefs::GetString(DBKeys::SeasonPassActiveID));
  PassPeriod theirs;
  for (const Fields& document : documents) theirs = std::max(theirs, PassPeriodIn(document));
  if (theirs > own) SavedValues::Clear(SavedValues::OfPass);
  for (Fields& document : documents) {
    // The documents are written one by one, so the keys name their period too.
    const PassPeriod named = PassPeriodIn(document);
    if ((named ? named : theirs) < std::max(own, theirs)) SavedValues::Drop(SavedValues::OfPass, document);
  }
  return documents;
}
