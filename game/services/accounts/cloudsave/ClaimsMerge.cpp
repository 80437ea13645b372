#include "game/services/accounts/cloudsave/ClaimsMerge.h"

#include <algorithm>
#include <functional>
#include <set>

#include "engine/json/Json.h"
#include "engine/objects/Strings.h"
#include "game/services/monetisation/vip/VIPOfferManager.h"

namespace {

constexpr char kAchievementStart[] = "StartDate";
constexpr char kAchievementList[] = "achivementProgressDatas";
constexpr char kClaimedTiers[] = "Claimed";
constexpr char kTierProgress[] = "CurrentProgress";
constexpr char kGiftEpisode[] = "Item1";
constexpr char kGiftIds[] = "Item2";

bool AreAllClaimed(const Json::Node& achievements) {
  const Json::Node& list = achievements[kAchievementList];
  return list.Size() > 0 && std::ranges::all_of(list, [](const Json::Node& record) {
           return std::ranges::all_of(record[kClaimedTiers], [](const Json::Node& tier) { return tier.Bool(); });
         });
}

std::optional<DateTime> StartOf(const Json::Node& achievements) {
  return Vip::ParseDate(achievements[kAchievementStart].Text());
}

// True if the player has claimed every tier of the older achievements and started over. Then the newer ones replace
// them.
bool HasBegunAnewAfter(const Json::Node& newer, const Json::Node& older) {
  return AreAllClaimed(older) && !AreAllClaimed(newer) && StartOf(newer) > StartOf(older);
}

int CountClaims(const Json::Node& tiers) {
  return int(std::ranges::count_if(tiers, [](const Json::Node& tier) { return tier.Bool(); }));
}

void TakeClaimsOf(const Json::Node& theirs, Json::Node& record) {
  Json::Node tiers = Json::Node::List();
  const Json::Node& own = record[kClaimedTiers];
  for (size_t tier = 0; tier < std::max(own.Size(), theirs[kClaimedTiers].Size()); ++tier) {
    tiers.Add(own[tier].Bool() || theirs[kClaimedTiers][tier].Bool());
  }
  // A claim uses up progress, so the device with more claimed tiers has the valid progress. With equally many, the
  // greater progress holds.
  const int ownClaims = CountClaims(own);
  const int theirClaims = CountClaims(theirs[kClaimedTiers]);
  const bool isTheirsFurther = theirs[kTierProgress].Int() > record[kTierProgress].Int();
  if (theirClaims > ownClaims || (theirClaims == ownClaims && isTheirsFurther))
    record.Set(kTierProgress, theirs[kTierProgress].Int());
  record.Set(kClaimedTiers, std::move(tiers));
}

using PassEnd = std::function<std::optional<DateTime>(const Json::Node&)>;

std::string MergePasses(const std::string& own, const std::string& theirs, const char* claimField,
                        const PassEnd& endOf) {
  const Json::Node ownPass = Json::Parse(own);
  const Json::Node theirPass = Json::Parse(theirs);
  if (!theirPass.IsObject()) return own;
  if (!ownPass.IsObject()) return theirs;
  const bool isTheirsLonger = endOf(theirPass) > endOf(ownPass);
  Json::Node longer = isTheirsLonger ? theirPass : ownPass;
  const Json::Node& other = isTheirsLonger ? ownPass : theirPass;
  if (!endOf(longer)) return own;
  if (Vip::ParseDate(other[claimField].Text()) > Vip::ParseDate(longer[claimField].Text())) {
    longer.Set(claimField, other[claimField].Text());
  }
  return longer.ToText();
}

}  // namespace

std::string ClaimsMerge::MergeAchievements(const std::string& own, const std::string& theirs) {
  Json::Node joined = Json::Parse(own);
  const Json::Node other = Json::Parse(theirs);
  if (!other.IsObject() || HasBegunAnewAfter(joined, other)) return own;
  if (!joined.IsObject() || HasBegunAnewAfter(other, joined)) return theirs;
  // The payment notes contain this start, so all devices must agree on one. The earlier one holds.
  if (StartOf(other) && StartOf(other) < StartOf(joined))
    joined.Set(kAchievementStart, other[kAchievementStart].Text());
  if (!joined.Has(kAchievementList)) joined.Set(kAchievementList, Json::Node::List());
  Json::Node& list = *joined.Find(kAchievementList);
  for (const Json::Node& record : other[kAchievementList]) {
    const auto same = std::ranges::find(list, record["type"], [](const Json::Node& each) { return each["type"]; });
    same == list.end() ? void(list.Add(record)) : TakeClaimsOf(record, *same);
  }
  return joined.ToText();
}

bool ClaimsMerge::IsGreaterAsText(std::string_view a, std::string_view b) {
  const auto rank = [](char letter) { return letter == ']' ? -1 : int(static_cast<unsigned char>(letter)); };
  return std::ranges::lexicographical_compare(b, a, {}, rank, rank);
}

std::string ClaimsMerge::MergeEntries(const std::string& own, const std::string& theirs, const char* name,
                                      const char* number, const std::string& before, bool isOwnUnfinished) {
  Json::Node joined = own.empty() ? Json::Node::List() : Json::Parse(own);
  const Json::Node other = Json::Parse(theirs);
  const auto haveNames = [&](const Json::Node& list) {
    return list.IsList() && std::ranges::all_of(list, [&](const Json::Node& entry) { return entry.Has(name); });
  };
  if (!haveNames(joined) || !haveNames(other) || joined.Size() == 0) return IsGreaterAsText(theirs, own) ? theirs : own;
  const Json::Node start = Json::Parse(before);
  const auto takesTheirs = [&](const Json::Node& ours, const Json::Node& entry) {
    const auto first = std::ranges::find(start, entry[name], [&](const Json::Node& each) { return each[name]; });
    const int known = first == start.end() ? 0 : (*first)[number].Int();
    if (known > 0 && entry[number].Int() > 0 && ours[number].Int() > 0) {
      if (entry[number].Int() == known) return false;
      if (ours[number].Int() == known) return true;
    }
    if (isOwnUnfinished && known == 0 && entry[number].Int() > 0) return true;
    return entry[number].Int() > ours[number].Int();
  };
  for (const Json::Node& entry : other) {
    const auto same = std::ranges::find(joined, entry[name], [&](const Json::Node& each) { return each[name]; });
    if (same == joined.end()) {
      joined.Add(entry);
    } else if (takesTheirs(*same, entry)) {
      *same = entry;
    }
  }
  // If only the order differs, return their text, so that both devices end up with the same one.
  const auto isTheirs = [&](const Json::Node& entry) { return std::ranges::count(other, entry) > 0; };
  return joined.Size() == other.Size() && std::ranges::all_of(joined, isTheirs) ? theirs : joined.ToText();
}

// If one text already has all marks, returns it unchanged, so that both devices end up with the same text.
std::string ClaimsMerge::MergeMarks(const std::string& own, const std::string& theirs) {
  if (own.empty() || theirs.empty()) return own + theirs;
  const char mark = own.front();
  const auto marksIn = [mark](const std::string& text) {
    const std::vector<std::string> parts = Strings::Split(text, mark);
    std::set<std::string> marks(parts.begin(), parts.end());
    marks.erase("");
    return marks;
  };
  const std::set<std::string> ours = marksIn(own);
  std::set<std::string> all = marksIn(theirs);
  if (std::ranges::includes(all, ours)) return theirs;
  if (std::ranges::includes(ours, all)) return own;
  all.insert(ours.begin(), ours.end());
  std::string joined(1, mark);
  for (const std::string& each : all) joined += each + mark;
  if (!own.ends_with(mark)) joined.pop_back();
  return joined;
}

// Keeps the order of the other device's list, so that both devices end up with the same text.
std::string ClaimsMerge::MergeEpisodeGifts(const std::string& own, const std::string& theirs) {
  Json::Node joined = Json::Parse(theirs);
  const Json::Node ours = Json::Parse(own);
  const auto episodeOf = [](const Json::Node& gifts) { return gifts[kGiftEpisode].AsInteger().value_or(0); };
  if (episodeOf(joined) == 0 && episodeOf(ours) == 0) return theirs.size() > own.size() ? theirs : own;
  if (episodeOf(joined) != episodeOf(ours)) return episodeOf(joined) > episodeOf(ours) ? theirs : own;
  if (!joined.Has(kGiftIds)) joined.Set(kGiftIds, Json::Node::List());
  Json::Node& ids = *joined.Find(kGiftIds);
  for (const Json::Node& id : ours[kGiftIds]) {
    if (std::ranges::count(ids, id) == 0) ids.Add(id);
  }
  return joined.ToText();
}

std::string ClaimsMerge::MergeVipPasses(const std::string& own, const std::string& theirs) {
  return MergePasses(own, theirs, "lastDailyRewardCollectedDayTime",
                     [](const Json::Node& pass) -> std::optional<DateTime> {
                       const auto type = VIPOfferManager::GetOfferType(pass["OfferType"].Text());
                       const VIPOfferData* const data = VIPOfferManager::GetVIPOfferDataScriptable(type);
                       const std::optional<DateTime> purchase = Vip::ParseDate(pass["VIPOfferPurchaseDay"].Text());
                       if (!data || !purchase) return {};
                       return purchase->AddDays(data->offerLastDays);
                     });
}

std::string ClaimsMerge::MergeSingleVipPasses(const std::string& own, const std::string& theirs) {
  return MergePasses(own, theirs, "DailyRewardDate",
                     [](const Json::Node& pass) { return Vip::ParseDate(pass["EndDate"].Text()); });
}
