#include "game/deeds/Lines.h"

#include <algorithm>

#include "engine/cloud/FieldJson.h"
#include "engine/draw/text/PlainText.h"
#include "engine/objects/Strings.h"
#include "game/deeds/Places.h"

namespace {

constexpr int64_t kStampLead = 15;
constexpr size_t kMostLives = 100;

// As the list of kinds measures a document: some signs take six.
size_t StoredSize(const FieldValue& line) { return FieldJson::Write(line).ToText().size(); }

size_t LettersIn(std::string_view text) {
  return size_t(std::ranges::count_if(text, [](char byte) { return (byte & 0xC0) != 0x80; }));
}

}  // namespace

void Lines::ForgetOldest(const Document& said, const std::vector<std::string>& oldestFirst, size_t most,
                         Fields& changes, size_t mostBytes) {
  size_t bytes = 0;
  size_t count = 0;
  for (const std::string& name : oldestFirst) {
    if (changes.contains(name)) continue;
    bytes += StoredSize(said[name]);
    ++count;
  }
  for (const std::string& name : oldestFirst) {
    if (count < most && bytes <= mostBytes) return;
    if (!changes.emplace(name, FieldValue::DeleteField()).second) continue;
    bytes -= StoredSize(said[name]);
    --count;
  }
}

int64_t Lines::FreeSecond(const Deed& deed, const Document& document) {
  int64_t second = deed.Second();
  while (document.Has(Concat(second))) ++second;
  return second;
}

int64_t Lines::SecondToSpeak(Deed& deed, const Document& said) {
  // One that is further ahead is from before there was such a limit.
  constexpr int64_t kMostAhead = 3600;
  int64_t second = deed.Second();
  for (const auto& [name, line] : said.GetFields()) {
    const int64_t taken = Json::Node(name).AsInteger().value_or(0);
    if (taken <= deed.Second() + kMostAhead) second = std::max(second, taken + 1);
  }
  deed.Require(second < deed.Second() + kMostSecondsAhead, "often");
  return second;
}

void Lines::RequireRest(Deed& deed, const char* field) {
  const std::string notes = Places::PlayerNotes(deed.Player());
  const int64_t asked = deed.Get(notes)[field].AsInteger().value_or(0);
  // One that lies ahead is from a day on which the server's clock was wrong.
  deed.Require(asked + kSecondsBetweenRequests <= deed.Second() || asked > deed.Second() + kSecondsBetweenRequests,
               "often");
  deed.Merge(notes, {{field, deed.Second()}});
}

std::string Lines::Checked(Deed& deed, MessageType kind, std::string_view text) {
  deed.Require(text.size() <= kMostBytes, "length");
  std::string plain(Strings::Trim(PlainText(text, true)));
  deed.Require(!plain.empty() && LettersIn(plain) <= kLongestMessage, "length");
  return kind == MessageType::RequestingHeartType
             ? LifeRequest{.total = std::clamp(LifeRequest::Read(plain).total, 1, LifeRequest::kUsualTotal)}.ToText()
             : plain;
}

bool Lines::IsSame(MessageType kind, std::string_view standing, std::string_view posted) {
  return kind == MessageType::RequestingHeartType || standing == posted;
}

LifeRequest Lines::Sign(Deed& deed, const std::string& asker, std::string_view request) {
  deed.Require(asker != deed.Player(), "own");
  LifeRequest lives = LifeRequest::Read(request);
  deed.Require(!lives.HasHelpedToday(deed.Player(), deed.Now()), "given");
  deed.Require(!lives.IsFull(), "full");
  lives.AddGiver(deed.Player(), deed.Now());
  return lives;
}

void Lines::AddLife(Deed& deed, const std::string& asker, std::string_view source) {
  const std::string mailbox = Places::Lives(asker);
  const Document waiting = deed.Get(mailbox);
  Fields changes;
  for (const auto& [second, life] : waiting.GetFields()) {
    if (Json::Node(second).AsInteger().value_or(0) + kSecondsOfALife < deed.Second())
      changes[second] = FieldValue::DeleteField();
  }
  deed.Require(waiting.GetFields().size() - changes.size() < kMostLives, "full");
  const std::string name = PlainText(deed.Get(Places::Player(deed.Player()))["DisplayName"].Text());
  changes[Concat(FreeSecond(deed, waiting))] = Concat(deed.Player(), ":", Strings::Replace(name, ":", " "), source);
  deed.Merge(mailbox, std::move(changes));
}

int Lines::OneMore(const FieldValue& count) {
  constexpr int kMostCounted = 2'000'000'000;
  return std::clamp(count.Int(), 0, kMostCounted - 1) + 1;
}

bool Lines::IsOlder(std::string_view player, std::string_view other) {
  return std::pair(player.size(), player) < std::pair(other.size(), other);
}

std::string Lines::WhoGivesWay(std::span<const std::string> players) {
  constexpr size_t kLast = 10;
  const auto earlier = players.first(players.size() - std::min(kLast, players.size() - 1));
  return *std::ranges::max_element(earlier, IsOlder);
}

Fields Lines::Stamped(const Deed& deed, const Document& record, Fields changed) {
  const int64_t silence = deed.Second() - record["LastUpdateTime"].AsInteger().value_or(0);
  changed["IsActive"] = record.Id() == deed.Player() || (record["IsActive"].Bool() && silence < kSecondsOfPresence);
  changed["LastUpdateTime"] = deed.Second() + kStampLead;
  return changed;
}
