#include "game/deeds/Askers.h"

#include <algorithm>

#include "engine/cloud/FieldList.h"
#include "engine/objects/Strings.h"
#include "game/deeds/Lines.h"

namespace {

constexpr size_t kMostDeclined = 200;
// Nobody has to answer a stranger, but then his place is another's.
constexpr int64_t kLongestWait = 30 * Askers::kDay;
// A half of all places is for those who are new in the game, and so many for each address.
constexpr size_t kPartOfNew = 2;
constexpr size_t kMostOfAddress = 8;
// In an open team, half of its usual places.
constexpr size_t kMostNeighbours = 15;

std::string DeclinedField(std::string_view asker) { return Concat("Declined_", asker); }

// Says what he was when he asked: "friend", or "new" or "old" and his address. Without it he is a stranger too.
constexpr char kAsker[] = "Asker_";
constexpr char kFriend[] = "friend";
// Who came in without asking, and from where.
constexpr char kNewcomer[] = "Newcomer_";

}  // namespace

void Askers::Decline(const std::string& asker) {
  if (!IsPlainNumber(asker)) return;
  const Document noted = deed.Get(notes);
  std::vector<std::pair<int64_t, std::string>> declined;
  for (const auto& [name, second] : noted.GetFields()) {
    if (name.starts_with(DeclinedField(""))) declined.emplace_back(second.AsInteger().value_or(0), name);
  }
  Fields changes;
  if (declined.size() >= kMostDeclined) changes[std::ranges::min(declined).second] = FieldValue::DeleteField();
  changes[DeclinedField(asker)] = deed.Second();
  deed.Merge(notes, std::move(changes));
}

void Askers::Forgive(const std::string& asker) {
  if (deed.Get(notes).Has(DeclinedField(asker))) deed.Merge(notes, {{DeclinedField(asker), FieldValue::DeleteField()}});
}

bool Askers::HasDeclined(const std::string& asker, int64_t seconds) const {
  const int64_t declined = deed.Get(notes)[DeclinedField(asker)].AsInteger().value_or(0);
  // One that lies ahead is from a day on which the server's clock was wrong.
  return declined + seconds > deed.Second() && declined <= deed.Second() + kDay;
}

void Askers::Forget() {
  Fields changes;
  for (const auto& [name, value] : deed.Get(notes).GetFields()) {
    if (name.starts_with(DeclinedField("")) || name.starts_with(kAsker)) changes[name] = FieldValue::DeleteField();
  }
  if (!changes.empty()) deed.Merge(notes, std::move(changes));
}

void Askers::Enter(const OrderedSet<std::string>& others) const {
  if (deed.Origin().empty()) return;
  Fields changes = {{kNewcomer + deed.Player(), deed.Origin()}};
  size_t count = 0;
  for (const auto& [name, origin] : deed.Get(notes).GetFields()) {
    if (!name.starts_with(kNewcomer)) continue;
    const bool isThere = others.contains(name.substr(std::size(kNewcomer) - 1));
    if (!isThere) changes.try_emplace(name, FieldValue::DeleteField());
    count += isThere && origin == deed.Origin();
  }
  deed.Require(count < (deed.IsPlayerNew() ? kMostOfAddress : kMostNeighbours), "full");
  deed.Merge(notes, std::move(changes));
}

std::vector<std::string> Askers::Admit(Waiting waiting, size_t most, bool isFriend) const {
  waiting.erase(deed.Player());
  const Document noted = deed.Get(notes);
  const auto kindOf = [&](const std::string& asker) { return noted[kAsker + asker].Text(); };
  const std::string kind =
      isFriend ? kFriend : Concat(deed.IsPlayerNew() ? "new " : "old ", deed.Origin().substr(0, 20));
  const auto givesWay = [&](const auto& one) {
    const auto& [asker, second] = one;
    if (second + kLongestWait < deed.Second()) return true;
    // One friend can bring any number of others.
    const bool isOlder = Lines::IsOlder(deed.Player(), asker);
    return kindOf(asker) == kFriend ? isFriend && isOlder : isFriend || isOlder;
  };
  std::vector<std::string> gone;
  const auto makeRoom = [&](size_t most, const auto& belongs) {
    const auto isOfThem = [&](const auto& one) { return belongs(kindOf(one.first)); };
    while (size_t(std::ranges::count_if(waiting, isOfThem)) >= most) {
      auto next = waiting.end();
      for (auto one = waiting.begin(); one != waiting.end(); ++one) {
        if (isOfThem(*one) && givesWay(*one) && (next == waiting.end() || one->second < next->second)) next = one;
      }
      deed.Require(next != waiting.end(), "crowded");
      gone.push_back(next->first);
      waiting.erase(next);
    }
  };
  if (!isFriend && !deed.Origin().empty())
    makeRoom(kMostOfAddress, [&](const std::string& other) { return other == kind; });
  if (!isFriend && deed.IsPlayerNew())
    makeRoom(most / kPartOfNew, [](const std::string& other) { return other.starts_with("new "); });
  makeRoom(most, [](const std::string&) { return true; });

  Fields changes = {{kAsker + deed.Player(), kind}};
  for (const auto& [name, value] : noted.GetFields()) {
    if (name.starts_with(kAsker) && !waiting.contains(name.substr(std::size(kAsker) - 1)))
      changes.try_emplace(name, FieldValue::DeleteField());
  }
  deed.Merge(notes, std::move(changes));
  return gone;
}
