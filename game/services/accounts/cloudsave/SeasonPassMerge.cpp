#include "game/services/accounts/cloudsave/SeasonPassMerge.h"

#include <algorithm>

#include "engine/objects/Strings.h"
#include "game/core/store/SPrefs.h"
#include "game/ports/EventPeriodsPort.h"
#include "game/services/accounts/cloudsave/ProgressDocuments.h"

namespace {

using PassPeriod = std::optional<DateTime>;

std::string PassField(std::string_view key) { return Concat(ProgressDocuments::OtherStringMarker, key); }

std::optional<std::string> PassTextIn(const Fields& document, std::string_view key) {
  const auto found = document.find(PassField(key));
  return found == document.end() ? std::nullopt : found->second.AsText();
}

PassPeriod PassPeriodIn(const Fields& document) {
  return SeasonPassMerge::PeriodOf(PassTextIn(document, DBKeys::SeasonPassActiveID).value_or(""));
}

void JoinPassIds(Fields& document, std::string_view key) {
  const std::optional<std::string> theirs = PassTextIn(document, key);
  if (theirs) document[PassField(key)] = SeasonPassMerge::JoinIds(SPrefs::GetString(key), *theirs);
}

void DropPassPeriod(Fields& document) {
  document.erase(PassField(DBKeys::SeasonPassActiveID));
  for (const char* const key : ProgressDocuments::PassKeyCounts) {
    document.erase(PassField(key));
    document.erase(key);
  }
}

void KeepMorePassKeys(Fields& document) {
  for (const char* const key : ProgressDocuments::PassKeyCounts) {
    const std::optional<std::string> theirs = PassTextIn(document, key);
    if (theirs && std::strtoll(theirs->c_str(), nullptr, 10) < SPrefs::GetInt(key)) document.erase(PassField(key));
  }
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
  Keys keys{SPrefs::GetString(DBKeys::SeasonPassActiveID), {}};
  for (const char* const key : ProgressDocuments::PassKeyCounts) keys.counts.push_back(SPrefs::GetInt(key));
  return keys;
}

void SeasonPassMerge::Keys::Store() const {
  SPrefs::SetString(DBKeys::SeasonPassActiveID, passID);
  for (size_t i = 0; i < counts.size(); ++i) SPrefs::SetInt(ProgressDocuments::PassKeyCounts[i], counts[i]);
}

std::optional<SeasonPassMerge::Keys> SeasonPassMerge::LeftBy(const std::vector<Fields>& documents) {
  // For longer no device remembers what was claimed.
  constexpr int kDaysOfPass = 28;
  const Keys own = Keys::Stored();
  const PassPeriod ownPeriod = PeriodOf(own.passID);
  for (const Fields& document : documents) {
    const PassPeriod period = PassPeriodIn(document);
    if (!period || !ownPeriod || period == ownPeriod) continue;
    if (std::max(*period, *ownPeriod) > std::min(*period, *ownPeriod).AddDays(kDaysOfPass)) continue;
    if (period > ownPeriod) return own;
    Keys theirs{*PassTextIn(document, DBKeys::SeasonPassActiveID), {}};
    for (const char* const key : ProgressDocuments::PassKeyCounts)
      theirs.counts.push_back(std::atoi(PassTextIn(document, key).value_or("").c_str()));
    return theirs;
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
  if (theirs > own) {
    for (const char* const key : ProgressDocuments::PassKeyCounts) SPrefs::SetInt(key, 0);
  }
  for (Fields& document : documents) {
    JoinPassIds(document, DBKeys::SeasonPassPurchaseIDs);
    JoinPassIds(document, DBKeys::SeasonPassCollectedRewardsIDs);
    // The documents are written one by one, so the keys name their period too.
    const PassPeriod named = PassPeriodIn(document);
    if ((named ? named : theirs) < std::max(own, theirs)) DropPassPeriod(document);
    KeepMorePassKeys(document);
  }
  return documents;
}
