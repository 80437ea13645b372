#include "game/deeds/Lines.h"

#include <algorithm>

#include "engine/cloud/FieldJson.h"
#include "engine/draw/text/SanitizePlayerText.h"
#include "engine/objects/Strings.h"
#include "game/deeds/DeedPaths.h"

namespace {

constexpr int64_t kStampLead = 15;
constexpr size_t kMaxLives = 100;

// Returns the size of the value's JSON in bytes, which is also what `document-rules.json` limits. Some characters take
// 6 bytes there.
size_t StoredSize(const FieldValue& line) { return FieldJson::Write(line).ToText().size(); }

size_t LettersIn(std::string_view text) {
  return size_t(std::ranges::count_if(text, [](char byte) { return (byte & 0xC0) != 0x80; }));
}

}  // namespace

void Lines::ForgetFirst(const Document& said, const std::vector<std::string>& lines, size_t most, Fields& changes) {
  size_t bytes = 0;
  size_t count = 0;
  for (const std::string& name : lines) {
    if (changes.contains(name)) continue;
    bytes += StoredSize(said[name]);
    ++count;
  }
  for (const std::string& name : lines) {
    if (count < most && bytes <= kMaxBytes) return;
    if (!changes.emplace(name, FieldValue::DeleteField()).second) continue;
    bytes -= StoredSize(said[name]);
    --count;
  }
}

int64_t Lines::FreeSecond(const Deed& deed, const Document& document) {
  int64_t second = deed.UnixSeconds();
  while (document.Has(Concat(second))) ++second;
  return second;
}

int64_t Lines::SecondToSpeak(Deed& deed, const Document& said) {
  constexpr int64_t kMaxAhead = 4;
  const int64_t second = FreeSecond(deed, said);
  deed.Require(second < deed.UnixSeconds() + kMaxAhead, "often");
  return second;
}

void Lines::LimitLifeRequests(Deed& deed, const char* field) {
  const std::string notes = DeedPaths::PlayerNotes(deed.Player());
  const int64_t asked = deed.Get(notes)[field].AsInteger().value_or(0);
  deed.AddToAnswer("askedAgo", deed.UnixSeconds() - asked);
  // A last request that is further in the future than kSecondsBetweenRequests doesn't count. The server's clock was
  // wrong when that request was stored.
  deed.Require(
      asked + kSecondsBetweenRequests <= deed.UnixSeconds() || asked > deed.UnixSeconds() + kSecondsBetweenRequests,
      "often");
  deed.Merge(notes, {{field, deed.UnixSeconds()}});
}

std::string Lines::Checked(Deed& deed, MessageType kind, std::string_view text) {
  deed.Require(text.size() <= kMaxBytes, "length");
  std::string plain(Strings::Trim(SanitizePlayerText(text, true)));
  deed.Require(!plain.empty() && LettersIn(plain) <= kLongestMessage, "length");
  return kind == MessageType::RequestingHeartType
             ? LifeRequest{.total = std::clamp(LifeRequest::Read(plain).total, 1, LifeRequest::kUsualTotal)}.ToText()
             : plain;
}

bool Lines::IsSame(MessageType kind, std::string_view standing, std::string_view posted) {
  if (kind == MessageType::RequestingHeartType) return true;
  if (kind != MessageType::CookPassType) return standing == posted;
  // Don't compare who has claimed the gift: that may have changed since.
  const PassGift one = PassGift::Read(standing);
  const PassGift other = PassGift::Read(posted);
  return one.rewardType == other.rewardType && one.amount == other.amount;
}

LifeRequest Lines::WithPlayerAsGiver(Deed& deed, const std::string& asker, std::string_view request) {
  deed.Require(asker != deed.Player(), "own");
  LifeRequest lives = LifeRequest::Read(request);
  deed.Require(!lives.HasHelpedToday(deed.Player(), deed.Now()), "given");
  deed.Require(!lives.IsFull(), "full");
  lives.AddGiver(deed.Player(), deed.Now());
  return lives;
}

void Lines::AddLife(Deed& deed, const std::string& asker, std::string_view source) {
  const std::string mailbox = DeedPaths::Lives(asker);
  const Document waiting = deed.Get(mailbox);
  deed.Require(waiting.GetFields().size() < kMaxLives, "full");
  const std::string name = SanitizePlayerText(deed.Get(DeedPaths::Player(deed.Player()))["DisplayName"].Text());
  deed.Merge(mailbox, {{Concat(FreeSecond(deed, waiting)),
                        Concat(deed.Player(), ":", Strings::Replace(name, ":", " "), source)}});
}

int Lines::OneMore(const FieldValue& count) {
  constexpr int kMaxCounted = 2'000'000'000;
  return std::clamp(count.Int(), 0, kMaxCounted - 1) + 1;
}

Fields Lines::Stamped(const Deed& deed, const Document& record, Fields changed) {
  const int64_t silence = deed.UnixSeconds() - record["LastUpdateTime"].AsInteger().value_or(0);
  changed["IsActive"] = record.Id() == deed.Player() || (record["IsActive"].Bool() && silence < kSecondsOfPresence);
  changed["LastUpdateTime"] = deed.UnixSeconds() + kStampLead;
  return changed;
}
