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
constexpr size_t kWorldLinesOver = 10;
constexpr size_t kNewestOfEach = 10;
// More than anybody gives before they are accepted; his document has no room for any number.
constexpr size_t kMostLivesOfOne = 150;

std::optional<Entry> ReadEntry(const Document& said, const std::string& name) {
  std::optional<Entry> entry = Json::Read<Entry>(said[name].Text());
  return entry && entry->chatUserID == said.Id() && Concat(entry->chatTime) == name ? entry : std::nullopt;
}

void WriteEntry(Deed& deed, const Entry& entry) {
  deed.Merge(Places::WorldChat(entry.chatUserID), {{Concat(entry.chatTime), Json::Write(entry)}});
}

bool IsLife(const Document& said, const std::string& name) {
  const std::optional<Entry> entry = ReadEntry(said, name);
  return entry && entry->Is(MessageType::HelpType);
}

// Of all these lines, the lives that nobody has accepted yet: the places of their givers and their names there.
std::set<std::pair<std::string, std::string>> WaitingLives(const Deed& deed, const std::vector<Document>& all) {
  // The source that an accepted life is noted with.
  constexpr int kFromTheWorld = 2;
  std::set<std::pair<std::string, std::string>> waiting;
  // By their places, the fields that would say so.
  std::map<std::string, std::map<std::string, std::pair<std::string, std::string>>> notes;
  for (const Document& said : all) {
    for (const auto& [name, text] : said.GetFields()) {
      if (!IsLife(said, name)) continue;
      const std::string asker = ReadEntry(said, name)->chatMessage;
      const std::string note = Concat(asker, ":", kFromTheWorld, ":", name, ":", said.Id());
      if (Places::AcceptedLives(asker).empty()) continue;
      notes[Places::AcceptedLives(asker)][note] = {said.path, name};
      waiting.emplace(said.path, name);
    }
  }
  std::vector<std::string> places;
  for (const auto& [place, lives] : notes) places.push_back(place);
  for (const Document& accepted : deed.Look(places)) {
    for (const auto& [note, life] : notes[accepted.path]) {
      if (accepted.Has(note)) waiting.erase(life);
    }
  }
  return waiting;
}

// First what somebody has said beyond his newest lines, or a few could talk all others away.
void ClearOldLines(Deed& deed) {
  const std::vector<Document> all = deed.Look(DocumentSelection{Places::WorldChat()});
  size_t count = 0;
  for (const Document& said : all) count += said.GetFields().size();
  if (count <= kMostWorldLines + kWorldLinesOver) return;

  const auto waiting = WaitingLives(deed, all);
  // Whether it is one of the newest, and its second, with the place of its sender.
  std::vector<std::tuple<bool, int64_t, std::string, std::string>> lines;
  for (const Document& said : all) {
    size_t newer = 0;
    for (const auto& [name, text] : std::views::reverse(said.GetFields())) {
      if (!waiting.contains({said.path, name}))
        lines.emplace_back(newer++ < kNewestOfEach, Json::Node(name).AsInteger().value_or(0), said.path, name);
    }
  }
  if (lines.size() <= kMostWorldLines + kWorldLinesOver) return;
  std::ranges::sort(lines);
  // The new one comes on top.
  lines.resize(lines.size() + 1 - kMostWorldLines);
  std::map<std::string, Fields> deletions;
  for (const auto& [isNewest, second, place, name] : lines) deletions[place][name] = FieldValue::DeleteField();
  std::vector<std::string> places;
  for (const auto& [place, fields] : deletions) places.push_back(place);
  deed.Expect(places);
  for (auto& [place, fields] : deletions) {
    const size_t count = deed.Get(place).GetFields().size();
    count <= fields.size() ? deed.Delete(place) : deed.Merge(place, std::move(fields));
  }
}

// In the order of their seconds.
std::vector<std::string> LinesOf(const Document& said, bool areLives) {
  std::vector<std::string> names;
  for (const auto& [name, value] : said.GetFields()) {
    if (IsLife(said, name) == areLives) names.push_back(name);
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
  Lines::RequireCalm(deed, said);
  Fields surplus;
  Lines::ForgetOldest(said, LinesOf(said, false), Lines::kMostOwn, surplus);
  if (!surplus.empty()) deed.Merge(said.path, std::move(surplus));
  WriteEntry(deed, {deed.Player(), Lines::FreeSecond(deed, said), int(kind), text});
  ClearOldLines(deed);
});

const DeedKind kHelpWorld("world.help", [](Deed& deed) {
  const std::string asker = deed["sender"].Text();
  const std::string own = Places::WorldChat(deed.Player());
  deed.Expect({Places::WorldChat(asker), own});
  std::optional<Entry> request = ReadEntry(deed.Get(Places::WorldChat(asker)), deed["second"].Text());
  deed.Require(request && request->Is(MessageType::RequestingHeartType), "gone");
  request->chatMessage = Lines::Sign(deed, asker, request->chatMessage).ToText();
  WriteEntry(deed, *request);
  const std::vector<std::string> lives = LinesOf(deed.Get(own), true);
  if (lives.size() >= kMostLivesOfOne) deed.Merge(own, {{lives.front(), FieldValue::DeleteField()}});
  WriteEntry(deed, {deed.Player(), Lines::FreeSecond(deed, deed.Get(own)), int(MessageType::HelpType), asker});
});

}  // namespace

DeedCall WorldDeeds::Say(MessageType kind, const std::string& text, int64_t since) {
  return kSayToWorld({{"kind", EnumName(kind)}, {"text", text}, {"since", since}});
}
DeedCall WorldDeeds::Help(const std::string& asker, int64_t second) {
  return kHelpWorld({{"sender", asker}, {"second", second}});
}
