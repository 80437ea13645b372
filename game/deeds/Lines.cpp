#include "game/deeds/Lines.h"

#include <algorithm>

#include "engine/objects/Strings.h"
#include "game/deeds/Places.h"

namespace {

constexpr int64_t kMostSecondsAhead = 60;
constexpr int64_t kStampLead = 15;
constexpr size_t kMostLives = 100;

size_t LettersIn(std::string_view text) {
  return size_t(std::ranges::count_if(text, [](char byte) { return (byte & 0xC0) != 0x80; }));
}

}  // namespace

int64_t Lines::FreeSecond(Deed& deed, const Document& document) {
  int64_t second = deed.Second();
  while (document.Has(Concat(second))) ++second;
  deed.Require(second < deed.Second() + kMostSecondsAhead, "often");
  return second;
}

std::string Lines::Checked(Deed& deed, MessageType kind, std::string_view text) {
  text = Strings::Trim(text);
  deed.Require(!text.empty() && LettersIn(text) <= kLongestMessage, "length");
  return kind == MessageType::RequestingHeartType
             ? LifeRequest{.total = std::clamp(LifeRequest::Read(text).total, 1, LifeRequest::kUsualTotal)}.ToText()
             : std::string(text);
}

bool Lines::IsSame(MessageType kind, std::string_view standing, std::string_view posted) {
  return kind == MessageType::RequestingHeartType || standing == posted;
}

void Lines::AddLife(Deed& deed, const std::string& asker, std::string_view helpersName) {
  const std::string mailbox = Places::Lives(asker);
  const Document waiting = deed.Get(mailbox);
  deed.Require(waiting.GetFields().size() < kMostLives, "full");
  deed.Merge(mailbox, {{Concat(FreeSecond(deed, waiting)), Concat(deed.Player(), ":", helpersName)}});
}

Fields Lines::Stamped(const Deed& deed, Fields changed) {
  changed["LastUpdateTime"] = deed.Second() + kStampLead;
  return changed;
}
