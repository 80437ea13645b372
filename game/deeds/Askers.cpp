#include "game/deeds/Askers.h"

#include <algorithm>

#include "engine/objects/Strings.h"
#include "game/deeds/Lines.h"

namespace {

// Nobody has to answer a stranger, but then his place is another's.
constexpr int64_t kLongestWait = 30 * Askers::kDay;
// A half of all places is for those who are new in the game.
constexpr size_t kPartOfNew = 2;
// A school class may want the same friend; she hears of no more in a day.
constexpr size_t kMostOfAddress = 30;
// Of those who ask no more, so many are remembered.
constexpr size_t kMostAnswered = 100;

constexpr char kAsker[] = "Asker_";
constexpr char kFriend[] = "friend";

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

void Askers::Forget(const std::string& asker) {
  if (deed.Get(notes).Has(kAsker + asker)) deed.Merge(notes, {{kAsker + asker, FieldValue::DeleteField()}});
}

void Askers::ForgetAll() {
  Fields changes;
  for (const auto& [name, value] : deed.Get(notes).GetFields()) {
    if (name.starts_with(kAsker)) changes[name] = FieldValue::DeleteField();
  }
  if (!changes.empty()) deed.Merge(notes, std::move(changes));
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
