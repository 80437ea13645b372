#include "game/deeds/WorldDeeds.h"

#include <algorithm>

#include "engine/json/Json.h"
#include "engine/objects/Strings.h"
#include "game/deeds/DeedPaths.h"
#include "game/deeds/GameFriendsRecords.h"
#include "game/deeds/Lines.h"

namespace {

using Entry = GameFriendChatData;

constexpr size_t kMaxWorldLines = 200;
// By how many messages the chat can exceed its maximum before old ones are deleted. Otherwise every new message would
// have to change other players' documents.
constexpr size_t kLinesOver = 10;
// The maximum number of messages of one player. Otherwise a single player could push everybody else's messages out of
// the chat.
constexpr size_t kMaxWorldLinesPerPlayer = 20;

std::optional<Entry> ReadEntry(const Document& said, const std::string& name) {
  std::optional<Entry> entry = Json::Read<Entry>(said[name].Text());
  return entry && entry->chatUserID == said.Id() && Concat(entry->chatTime) == name ? entry : std::nullopt;
}

bool IsOpenRequest(const std::optional<Entry>& entry) {
  return entry && entry->Is(MessageType::RequestingHeartType) && !LifeRequest::Read(entry->chatMessage).IsFull();
}

void WriteEntry(Deed& deed, const Entry& entry) {
  deed.Merge(DeedPaths::WorldChat(entry.chatUserID), {{Concat(entry.chatTime), Json::Write(entry)}});
}

// If the chat is too long, deletes the oldest messages and leaves room for the new one.
void ClearOldLines(Deed& deed) {
  struct Line {
    auto operator<=>(const Line&) const = default;
    int64_t second;
    std::string place;
    std::string name;
  };
  std::vector<Line> lines;
  for (const Document& said : deed.Peek(DocumentSelection{DeedPaths::WorldChat()})) {
    for (const auto& [name, text] : said.GetFields())
      lines.push_back({Json::Node(name).AsInteger().value_or(0), said.path, name});
  }
  if (lines.size() < kMaxWorldLines + kLinesOver) return;
  std::ranges::sort(lines);
  lines.resize(lines.size() + 1 - kMaxWorldLines);

  std::map<std::string, Fields> deletions;
  for (const Line& line : lines) deletions[line.place][line.name] = FieldValue::DeleteField();
  std::vector<std::string> places;
  for (const auto& [place, fields] : deletions) places.push_back(place);
  deed.Prefetch(places);
  for (auto& [place, fields] : deletions) {
    const bool isAll = std::ranges::all_of(
        deed.Get(place).GetFields(), [&fields = fields](const auto& field) { return fields.contains(field.first); });
    isAll ? deed.Delete(place) : deed.Merge(place, std::move(fields));
  }
}

const DeedKind kSayToWorld("world.say", [](Deed& deed) {
  using enum MessageType;
  const auto kind = ParseEnum<MessageType>(deed["kind"].Text()).value_or(Typing);
  deed.Require(kind == ChatType || kind == EmojiType || kind == RequestingHeartType || kind == RequestInviteToJoinTeam,
               "kind");
  const std::string text = Lines::Checked(deed, kind, deed["text"].Text());
  deed.Prefetch({DeedPaths::Player(deed.Player()), DeedPaths::WorldChat(deed.Player())});
  deed.Require(deed.Get(DeedPaths::Player(deed.Player())).IsFound(), "nobody");
  const Document said = deed.Get(DeedPaths::WorldChat(deed.Player()));

  const int64_t since = deed["since"].AsInteger().value_or(0);
  const auto isThis = [&](const auto& field) {
    const std::optional<Entry> entry = ReadEntry(said, field.first);
    return entry && entry->chatTime >= since && entry->Is(kind) && Lines::IsSame(kind, entry->chatMessage, text);
  };
  if (since > 0 && std::ranges::any_of(said.GetFields(), isThis)) return;
  const int64_t second = Lines::SecondToSpeak(deed, said);
  if (kind == RequestingHeartType) Lines::LimitLifeRequests(deed, "AskedWorld");
  std::vector<std::string> lines;
  for (const auto& [name, line] : said.GetFields()) lines.push_back(name);
  // Open requests for lives are deleted last, because their senders could not ask again for a while.
  std::ranges::stable_partition(lines, [&](const std::string& name) { return !IsOpenRequest(ReadEntry(said, name)); });
  Fields surplus;
  Lines::ForgetFirst(said, lines, kMaxWorldLinesPerPlayer, surplus);
  if (!surplus.empty()) deed.Merge(said.path, std::move(surplus));
  WriteEntry(deed, {deed.Player(), second, int(kind), text});
  ClearOldLines(deed);
});

const DeedKind kHelpWorld("world.help", [](Deed& deed) {
  const std::string asker = deed["sender"].Text();
  deed.Prefetch({DeedPaths::WorldChat(asker), DeedPaths::Lives(asker), DeedPaths::Player(deed.Player())});
  std::optional<Entry> request = ReadEntry(deed.Get(DeedPaths::WorldChat(asker)), deed["second"].Text());
  deed.Require(request && request->Is(MessageType::RequestingHeartType), "gone");
  request->chatMessage = Lines::WithPlayerAsGiver(deed, asker, request->chatMessage).ToText();
  WriteEntry(deed, *request);
  Lines::AddLife(deed, asker, kFromWorld);
});

}  // namespace

DeedCall WorldDeeds::Say(MessageType kind, const std::string& text, int64_t since) {
  return kSayToWorld({{"kind", EnumName(kind)}, {"text", text}, {"since", since}});
}

DeedCall WorldDeeds::Help(const std::string& asker, int64_t second) {
  return kHelpWorld({{"sender", asker}, {"second", second}});
}
