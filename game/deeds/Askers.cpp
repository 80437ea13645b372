#include "game/deeds/Askers.h"

#include <algorithm>

#include "engine/cloud/FieldList.h"
#include "engine/objects/Strings.h"
#include "game/deeds/Lines.h"

namespace {

constexpr size_t kMostDeclined = 200;
// Nobody has to answer a stranger, but then his place is another's.
constexpr int64_t kLongestWait = 30 * Askers::kDay;
// A half of all places is for those who are new in the game.
constexpr size_t kPartOfNew = 2;
// A school class may want the same friend; she hears of no more in a day.
constexpr size_t kMostOfAddress = 30;
// Of those who ask no more, so many are remembered.
constexpr size_t kMostAnswered = 100;
// In an open team, half of its usual places, and fewer for who is new.
constexpr size_t kMostNeighbours = 15;
constexpr size_t kMostNewNeighbours = 8;

std::string DeclinedField(std::string_view asker) { return Concat("Declined_", asker); }

constexpr char kAsker[] = "Asker_";
constexpr char kFriend[] = "friend";
// Who came in without asking or leads, and from where.
constexpr char kNewcomer[] = "Newcomer_";

std::string IdIn(std::string_view field, std::string_view prefix) { return std::string(field.substr(prefix.size())); }

// What an asker was when he asked. Without a note he is a stranger too.
struct AskerNote {
  explicit AskerNote(const FieldValue& stored) : kind(stored.Text()) {
    // Old ones have no second.
    const size_t space = kind.find(' ');
    const auto number = Json::Node(kind.substr(0, space)).AsInteger();
    if (!number || space == std::string::npos) return;
    second = *number;
    kind.erase(0, space + 1);
  }

  bool IsOfToday(const Deed& deed) const {
    return second + Askers::kDay > deed.Second() && second <= deed.Second() + Askers::kDay;
  }

  // "friend", "new" or "old", and his address. Old ones of friends have none.
  std::string kind;
  int64_t second = 0;
};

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
  const Document noted = deed.Get(notes);
  Fields changes;
  for (const std::string& field : {DeclinedField(asker), kAsker + asker}) {
    if (noted.Has(field)) changes[field] = FieldValue::DeleteField();
  }
  if (!changes.empty()) deed.Merge(notes, std::move(changes));
}

bool Askers::HasDeclined(const std::string& asker, int64_t seconds) const {
  const int64_t declined = deed.Get(notes)[DeclinedField(asker)].AsInteger().value_or(0);
  // One that lies ahead is from a day on which the server's clock was wrong.
  return declined + seconds > deed.Second() && declined <= deed.Second() + kDay;
}

bool Askers::HasAsked(const std::string& asker) const {
  return AskerNote(deed.Get(notes)[kAsker + asker]).IsOfToday(deed);
}

void Askers::Forget() {
  Fields changes;
  for (const auto& [name, value] : deed.Get(notes).GetFields()) {
    if (name.starts_with(DeclinedField("")) || name.starts_with(kAsker)) changes[name] = FieldValue::DeleteField();
  }
  if (!changes.empty()) deed.Merge(notes, std::move(changes));
}

void Askers::NoteLeader(const OrderedSet<std::string>& members) const {
  const Document noted = deed.Get(notes);
  if (deed.Origin().empty() || noted[kNewcomer + deed.Player()] == deed.Origin()) return;
  Fields changes = {{kNewcomer + deed.Player(), deed.Origin()}};
  for (const auto& [name, origin] : noted.GetFields()) {
    if (name.starts_with(kNewcomer) && !members.contains(IdIn(name, kNewcomer)))
      changes.try_emplace(name, FieldValue::DeleteField());
  }
  deed.Merge(notes, std::move(changes));
}

void Askers::Enter(const OrderedSet<std::string>& others, const std::string& leader) const {
  const Document noted = deed.Get(notes);
  const auto isNeighbour = [&](const std::string& member) { return noted[kNewcomer + member] == deed.Origin(); };
  if (!deed.Origin().empty() && !isNeighbour(leader)) {
    const auto count = size_t(std::ranges::count_if(others, isNeighbour));
    deed.Require(count < (deed.IsPlayerNew() ? kMostNewNeighbours : kMostNeighbours), "neighbours");
  }
  NoteLeader(others);
}

std::vector<std::string> Askers::Admit(Waiting waiting, size_t most, bool isFriend) const {
  waiting.erase(deed.Player());
  const std::string kind = Concat(isFriend             ? kFriend
                                  : deed.IsPlayerNew() ? "new"
                                                       : "old",
                                  " ", deed.Origin().substr(0, 20));
  const std::string own = kAsker + deed.Player();
  const Document noted = deed.Get(notes);
  Fields changes = {{own, Concat(deed.Second(), " ", kind)}};
  std::map<std::string, std::string> kinds;
  // Those of today who have their answer, or have taken back what they asked. They keep nobody away who was in the game
  // before them.
  std::set<std::pair<int64_t, std::string>> answered;
  size_t answeredOfKind = 0;
  for (const auto& [name, value] : noted.GetFields()) {
    if (!name.starts_with(kAsker) || name == own) continue;
    const AskerNote note(value);
    if (waiting.contains(IdIn(name, kAsker))) {
      kinds[IdIn(name, kAsker)] = note.kind;
    } else if (note.IsOfToday(deed)) {
      answered.emplace(note.second, name);
      answeredOfKind += note.kind == kind && Lines::IsOlder(IdIn(name, kAsker), deed.Player());
    } else {
      changes[name] = FieldValue::DeleteField();
    }
  }
  while (answered.size() > kMostAnswered)
    changes[answered.extract(answered.begin()).value().second] = FieldValue::DeleteField();

  // How many wait who are known to come from one address.
  std::map<std::string, size_t> crowds;
  const auto hasAddress = [](const std::string& one) { return one.find(' ') < one.size() - 1; };
  for (const auto& [asker, one] : kinds) crowds[one] += hasAddress(one);
  const auto isTooLate = [&](const auto& one) { return one.second + kLongestWait < deed.Second(); };
  const auto givesWay = [&](const auto& one) {
    if (isTooLate(one)) return true;
    // One friend can bring any number of others, and one address any number of older players.
    const bool isOlder = Lines::IsOlder(deed.Player(), one.first);
    if (kinds[one.first].starts_with(kFriend) != isFriend) return isFriend;
    const size_t others = crowds[kinds[one.first]];
    return others > crowds[kind] + 1 || (isOlder && others >= crowds[kind]);
  };
  // The largest crowd goes first, and of that who has waited longest.
  const auto rankOf = [&](const auto& one) {
    return std::tuple(isTooLate(one), crowds[kinds[one.first]], -one.second);
  };
  std::vector<std::string> gone;
  const auto makeRoom = [&](size_t most, const auto& belongs) {
    const auto isOfThem = [&](const auto& one) { return belongs(kinds[one.first]); };
    while (size_t(std::ranges::count_if(waiting, isOfThem)) >= most) {
      auto next = waiting.end();
      for (auto one = waiting.begin(); one != waiting.end(); ++one) {
        if (isOfThem(*one) && givesWay(*one) && (next == waiting.end() || rankOf(*one) > rankOf(*next))) next = one;
      }
      deed.Require(next != waiting.end(), "crowded");
      gone.push_back(next->first);
      crowds[kinds[next->first]] -= hasAddress(kinds[next->first]);
      // He may ask again.
      changes[kAsker + next->first] = FieldValue::DeleteField();
      waiting.erase(next);
    }
  };
  if (hasAddress(kind))
    makeRoom(kMostOfAddress - std::min(answeredOfKind, kMostOfAddress),
             [&](const std::string& other) { return other == kind; });
  if (!isFriend && deed.IsPlayerNew())
    makeRoom(most / kPartOfNew, [](const std::string& other) { return other.starts_with("new "); });
  makeRoom(most, [](const std::string&) { return true; });
  deed.Merge(notes, std::move(changes));
  return gone;
}
