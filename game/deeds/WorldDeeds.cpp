#include "game/deeds/WorldDeeds.h"

#include <algorithm>
#include <ranges>
#include <set>

#include "engine/json/Json.h"
#include "engine/objects/Strings.h"
#include "game/deeds/GameFriendsRecords.h"
#include "game/deeds/Lines.h"
#include "game/deeds/Places.h"

namespace {

using Entry = GameFriendChatData;

constexpr size_t kMostWorldLines = 200;
// So that not every line has to clear up, which changes others' documents.
constexpr size_t kLinesOver = 10;
// A game shows so many. In a week's talk one writer has at most so many of these, and all who are new together, and all
// of one address, before others' words fall out of sight; an address has fewer where several talk much.
constexpr size_t kShown = 50;
constexpr size_t kMostOfOne = 10;
constexpr size_t kLastOfNew = 10;
constexpr size_t kMostOfNew = 15;
constexpr size_t kMostOfHouse = 15;
constexpr size_t kLeastOfHouse = 3;
constexpr int64_t kSecondsOfTalk = 7 * 86400;
// Each line sends all that its writer has said to all games.
constexpr size_t kMostBytesOfTalk = 20'000;

// Until when its writer counts as new. All other fields are lines.
constexpr char kNewTill[] = "NewTill";
constexpr int64_t kSecondsNew = 86400;

// In the notes, before a writer's id.
constexpr char kFrom[] = "From_";

bool IsOfNew(const Deed& deed, const Document& said) { return said[kNewTill].AsInteger().value_or(0) > deed.Second(); }

std::optional<Entry> ReadEntry(const Document& said, const std::string& name) {
  std::optional<Entry> entry = Json::Read<Entry>(said[name].Text());
  return entry && entry->chatUserID == said.Id() && Concat(entry->chatTime) == name ? entry : std::nullopt;
}

void WriteEntry(Deed& deed, const Entry& entry) {
  deed.Merge(Places::WorldChat(entry.chatUserID), {{Concat(entry.chatTime), Json::Write(entry)}});
}

void WriteOwn(Deed& deed, const Entry& entry) {
  WriteEntry(deed, entry);
  const std::string place = Places::WorldChat(deed.Player());
  if (deed.IsPlayerNew()) deed.Merge(place, {{kNewTill, deed.Second() + kSecondsNew}});
  if (!deed.IsPlayerNew() && deed.Get(place).Has(kNewTill)) deed.Merge(place, {{kNewTill, FieldValue::DeleteField()}});
}

// Lives have waited here before they had a place of their own, the mailbox.
bool IsLife(const Document& said, const std::string& name) {
  const std::optional<Entry> entry = ReadEntry(said, name);
  return entry && entry->Is(MessageType::HelpType);
}

// Of what may go: more than a fair share of the talk, then all else, the oldest first.
struct OldLine {
  auto operator<=>(const OldLine&) const = default;

  bool isFair;
  int64_t second;
  std::string place;
  std::string name;
  // How many of its writer's are newer.
  size_t newer;
  bool isOfNew;
  // Empty where it is not known.
  std::string address;
};

// The last words of each stay, but first of those who came to the game first.
void KeepShare(std::span<OldLine> lines, size_t share) {
  std::ranges::sort(lines, [](const OldLine& a, const OldLine& b) {
    return a.newer != b.newer ? a.newer < b.newer : Lines::IsOlder(a.place, b.place);
  });
  for (OldLine& line : lines.subspan(std::min(share, lines.size()))) line.isFair = false;
}

// Of all who are new their last lines stay as well.
void JudgeCrowds(std::vector<OldLine>& lines, int64_t now) {
  const std::span<OldLine> others = std::ranges::partition(lines, &OldLine::isOfNew);
  const std::span<OldLine> ofNew = std::span(lines).first(lines.size() - others.size());
  std::ranges::sort(ofNew, std::greater(), &OldLine::second);
  // One phone can bring any number of new writers.
  std::map<std::string, size_t> ofAddress;
  for (OldLine& line : ofNew) {
    if (!line.address.empty()) line.newer = ofAddress[line.address]++;
  }
  KeepShare(ofNew.subspan(std::min(kLastOfNew, ofNew.size())), kMostOfNew);

  std::map<std::string, size_t> houses;
  size_t linesOfNew = 0;
  for (const OldLine& line : lines) {
    if (!line.isFair || line.second + kSecondsOfTalk <= now) continue;
    if (line.isOfNew) ++linesOfNew;
    if (!line.isOfNew && !line.address.empty()) ++houses[line.address];
  }
  size_t share = kMostOfHouse;
  const auto isTooMuch = [&] {
    size_t all = linesOfNew;
    for (const auto& [address, count] : houses) all += std::min(count, share);
    return all > kShown - kLinesOver;
  };
  while (share > kLeastOfHouse && isTooMuch()) --share;

  std::ranges::sort(others, {}, &OldLine::address);
  for (size_t i = 0; i < others.size();) {
    const std::span<OldLine> neighbours =
        std::ranges::equal_range(others.subspan(i), others[i].address, {}, &OldLine::address);
    i += neighbours.size();
    if (!neighbours.front().address.empty()) KeepShare(neighbours, share);
  }
}

Document NotedWriters(const Deed& deed) {
  const std::vector<Document> found = deed.Look(std::vector{Places::WorldNotes()});
  return found.empty() ? Document() : found.front();
}

// As they stand now, without the one that is being written.
std::vector<OldLine> LinesThatMayGo(Deed& deed, const std::vector<Document>& all) {
  const Document writers = NotedWriters(deed);
  std::vector<OldLine> lines;
  for (const Document& said : all) {
    size_t newer = 0;
    for (const auto& [name, text] : std::views::reverse(said.GetFields())) {
      const std::optional<int64_t> second = Json::Node(name).AsInteger();
      if (!second || (IsLife(said, name) && *second + Lines::kSecondsOfALife > deed.Second())) continue;
      lines.push_back({newer < kMostOfOne, *second, said.path, name, newer, IsOfNew(deed, said),
                       writers[kFrom + said.Id()].Text()});
      ++newer;
    }
  }
  JudgeCrowds(lines, deed.Second());
  std::ranges::sort(lines);
  return lines;
}

// From where he speaks, in place of those who have nothing left there.
void NoteWriter(Deed& deed, const std::vector<Document>& all) {
  if (deed.Origin().empty()) return;
  const Document noted = NotedWriters(deed);
  if (noted[kFrom + deed.Player()] == deed.Origin()) return;
  Fields changes = {{kFrom + deed.Player(), deed.Origin()}};
  std::set<std::string> writers;
  for (const Document& said : all) writers.insert(kFrom + said.Id());
  for (const auto& [name, address] : noted.GetFields()) {
    if (!writers.contains(name)) changes.try_emplace(name, FieldValue::DeleteField());
  }
  deed.Merge(Places::WorldNotes(), std::move(changes));
}

void ClearOldLines(Deed& deed) {
  const std::vector<Document> all = deed.Look(DocumentSelection{Places::WorldChat()});
  NoteWriter(deed, all);
  size_t count = 0;
  for (const Document& said : all) count += said.GetFields().size();
  if (count < kShown) return;

  std::vector<OldLine> lines = LinesThatMayGo(deed, all);
  const auto isTalk = [&](const OldLine& line) { return line.second + kSecondsOfTalk > deed.Second(); };
  const auto talk = size_t(std::ranges::count_if(lines, isTalk));
  // The new one comes on top.
  size_t tooMuchTalk = talk < kShown ? 0 : talk + 1 - kShown + kLinesOver;
  size_t tooMany = lines.size() <= kMostWorldLines + kLinesOver ? 0 : lines.size() + 1 - kMostWorldLines;
  std::erase_if(lines, [&](const OldLine& line) {
    const bool isTooMuch = tooMuchTalk > 0 && !line.isFair && isTalk(line);
    const bool goes = isTooMuch || tooMany > 0;
    if (isTooMuch) --tooMuchTalk;
    if (goes && tooMany > 0) --tooMany;
    return !goes;
  });
  if (lines.empty()) return;
  std::map<std::string, Fields> deletions;
  for (const OldLine& line : lines) deletions[line.place][line.name] = FieldValue::DeleteField();
  std::vector<std::string> places;
  for (const auto& [place, fields] : deletions) places.push_back(place);
  deed.Expect(places);
  for (auto& [place, fields] : deletions) {
    const Document said = deed.Get(place);
    const size_t count = said.GetFields().size() - size_t(said.Has(kNewTill));
    count <= fields.size() ? deed.Delete(place) : deed.Merge(place, std::move(fields));
  }
}

// In the order of their seconds.
std::vector<std::string> LinesOf(const Document& said, bool areLives) {
  std::vector<std::string> names;
  for (const auto& [name, value] : said.GetFields()) {
    if (name != kNewTill && IsLife(said, name) == areLives) names.push_back(name);
  }
  return names;
}

const DeedKind kSayToWorld("world.say", [](Deed& deed) {
  using enum MessageType;
  const auto kind = ParseEnum<MessageType>(deed["kind"].Text()).value_or(Typing);
  deed.Require(kind == ChatType || kind == EmojiType || kind == RequestingHeartType || kind == RequestInviteToJoinTeam,
               "kind");
  const std::string text = Lines::Checked(deed, kind, deed["text"].Text());
  deed.Expect({Places::Player(deed.Player()), Places::WorldChat(deed.Player())});
  deed.Require(deed.Get(Places::Player(deed.Player())).IsFound(), "nobody");
  const Document said = deed.Get(Places::WorldChat(deed.Player()));

  const int64_t since = deed["since"].AsInteger().value_or(0);
  const auto isThis = [&](const auto& field) {
    const std::optional<Entry> entry = ReadEntry(said, field.first);
    return entry && entry->chatTime >= since && entry->Is(kind) && Lines::IsSame(kind, entry->chatMessage, text);
  };
  if (since > 0 && std::ranges::any_of(said.GetFields(), isThis)) return;
  const int64_t second = Lines::SecondToSpeak(deed, said);
  if (kind == RequestingHeartType) Lines::RequireRest(deed, "AskedWorld");
  Fields surplus;
  Lines::ForgetOldest(said, LinesOf(said, false), Lines::kMostOwn, surplus, kMostBytesOfTalk);
  if (!surplus.empty()) deed.Merge(said.path, std::move(surplus));
  WriteOwn(deed, {deed.Player(), second, int(kind), text});
  ClearOldLines(deed);
});

const DeedKind kHelpWorld("world.help", [](Deed& deed) {
  const std::string asker = deed["sender"].Text();
  deed.Expect({Places::WorldChat(asker), Places::Lives(asker), Places::Player(deed.Player())});
  std::optional<Entry> request = ReadEntry(deed.Get(Places::WorldChat(asker)), deed["second"].Text());
  deed.Require(request && request->Is(MessageType::RequestingHeartType), "gone");
  request->chatMessage = Lines::Sign(deed, asker, request->chatMessage).ToText();
  WriteEntry(deed, *request);
  Lines::AddLife(deed, asker, kFromWorld);
});

}  // namespace

DeedCall WorldDeeds::Say(MessageType kind, const std::string& text, int64_t since) {
  return kSayToWorld({{"kind", EnumName(kind)}, {"text", text}, {"since", since}});
}

void WorldDeeds::ForgetWords(Deed& deed) {
  const Document said = deed.Get(Places::WorldChat(deed.Player()));
  if (LinesOf(said, true).empty()) return deed.Delete(said.path);
  Fields words;
  for (const std::string& name : LinesOf(said, false)) words[name] = FieldValue::DeleteField();
  if (!words.empty()) deed.Merge(said.path, std::move(words));
}

DeedCall WorldDeeds::Help(const std::string& asker, int64_t second) {
  return kHelpWorld({{"sender", asker}, {"second", second}});
}
