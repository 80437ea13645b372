#include "game/deeds/PlayerDeeds.h"

#include <algorithm>

#include "engine/objects/Strings.h"
#include "game/deeds/DeedPaths.h"

namespace {

constexpr size_t kMaxVisitors = 1000;
constexpr char kTry[] = "Try_";

const DeedKind kRecordProfileView("player.visit", [](Deed& deed) {
  const std::string place = DeedPaths::Player(deed["player"].Text());
  const Document player = deed.Get(place);
  deed.Require(player.IsFound() && player.Id() != deed.Player(), "nobody");
  std::vector<std::string> visitors = Strings::Split(player["ViewedUsers"].Text(), ',');
  std::erase(visitors, "");
  if (std::ranges::count(visitors, deed.Player()) > 0) return;
  visitors.push_back(deed.Player());
  if (visitors.size() > kMaxVisitors) visitors.erase(visitors.begin());
  deed.Update(place, {{"ViewedUsers", Strings::Join(visitors, ",")}});
});

const DeedKind kRecordJackpotWin("player.jackpot", [](Deed& deed) {
  const Document winner = deed.Get(DeedPaths::Player(deed.Player()));
  deed.Require(winner.IsFound(), "nobody");
  deed.Merge(DeedPaths::Jackpot(), {{"Time", deed.Now().Ticks()},
                                    {"UserId", deed.Player()},
                                    {"DisplayName", winner["DisplayName"]},
                                    {"AvtarPic", winner["AvtarPic"]},
                                    {"AvtarFrame", winner["AvtarFrame"]}});
});

const DeedKind kClaimLetter("player.letter", [](Deed& deed) {
  const std::string id = deed["letter"].Text();
  const std::string claim = DeedPaths::LetterClaim(id, deed.Player());
  deed.Prefetch({DeedPaths::Letter(id), claim});
  const Document letter = deed.Get(DeedPaths::Letter(id));
  deed.Require(letter["sendTo"].Contains(deed.Player()), "gone");
  // Leave out the lists of players, which can be thousands of ids long.
  Fields told = letter.GetFields();
  for (const char* const list : {"sendTo", "claimedBy"}) told.erase(list);
  deed.AddToAnswer("letter", std::move(told));
  // Claims are stored as documents, but a letter can also name players who have claimed it before.
  deed.Require(!letter["claimedBy"].Contains(deed.Player()) && !deed.Get(claim).IsFound(), "claimed");
  deed.Create(claim, {{"Time", deed.UnixSeconds()}});
  PlayerDeeds::NoteTry(deed);
});

}  // namespace

DeedCall PlayerDeeds::RecordProfileView(const std::string& player) { return kRecordProfileView({{"player", player}}); }
DeedCall PlayerDeeds::RecordJackpotWin() { return kRecordJackpotWin({}); }
DeedCall PlayerDeeds::ClaimLetter(const std::string& letter, const std::string& tryName) {
  return kClaimLetter({{"letter", letter}, {"try", tryName}});
}

std::string PlayerDeeds::FieldOfTry(std::string_view tryName) { return Concat(kTry, tryName); }

void PlayerDeeds::NoteTry(Deed& deed) {
  constexpr size_t kMaxTries = 200;
  constexpr size_t kLongestName = 40;
  const std::string name = deed["try"].Text();
  // Older versions of the game send no name.
  if (name.empty()) return;
  deed.Require(name.size() <= kLongestName && name.find_first_not_of("0123456789-") == name.npos, "try");
  const std::string place = DeedPaths::PlayerNotes(deed.Player());
  std::vector<std::pair<int64_t, std::string>> tries;
  for (const auto& [field, second] : deed.Get(place).GetFields()) {
    if (field.starts_with(kTry)) tries.emplace_back(second.AsInteger().value_or(0), field);
  }
  Fields changes = {{FieldOfTry(name), deed.UnixSeconds()}};
  if (tries.size() >= kMaxTries) changes[std::ranges::min(tries).second] = FieldValue::DeleteField();
  deed.Merge(place, std::move(changes));
}
