#include "game/deeds/ChatTexts.h"

#include <algorithm>

#include "engine/json/Node.h"
#include "engine/objects/Strings.h"

namespace {

constexpr std::pair<PassGift::RewardType, std::string_view> kGiftNames[] = {
    {PassGift::RewardType::Coin, "Coin"},
    {PassGift::RewardType::Diamond, "Diamond"},
    {PassGift::RewardType::InfiniteHeartTime, "InfiniteHeartTime"}};

std::optional<int64_t> NumberIn(std::string_view text) {
  return Json::Node(std::string(Strings::Trim(text))).AsInteger();
}

std::optional<int> SmallNumberIn(std::string_view text) {
  const std::optional<int64_t> number = NumberIn(text);
  return number && std::in_range<int>(*number) ? std::optional(int(*number)) : std::nullopt;
}

bool IsBlank(std::string_view text) { return Strings::Trim(text).empty(); }

GiverMap ReadGivers(std::string_view text) {
  GiverMap givers;
  const std::vector<std::string> pieces = Strings::Split(text, ',');
  if (pieces.size() < 2) return givers;
  for (std::string piece : pieces) {
    std::ranges::replace_if(piece, [](char sign) { return sign == '{' || sign == '}'; }, ':');
    std::vector<std::string> parts = Strings::Split(piece, ':');
    std::erase(parts, "");
    if (parts.size() != 2) continue;
    if (const auto ticks = NumberIn(parts[1])) givers[parts[0]] = *ticks;
  }
  return givers;
}

}  // namespace

MessageType MessageTypeOf(std::string_view name) {
  return ParseEnum<MessageType>(name).value_or(MessageType::ChatType);
}

std::optional<StoredMessage> StoredMessage::Read(std::string_view name, const FieldValue& value) {
  const std::optional<int64_t> time = NumberIn(name);
  const std::string stored = value.Text();
  const size_t colon = stored.find(':');
  if (!time || colon == std::string::npos) return std::nullopt;
  return StoredMessage{*time, MessageTypeOf(stored.substr(0, colon)), stored.substr(colon + 1)};
}

LifeRequest LifeRequest::Read(std::string_view text) {
  const std::vector<std::string> pieces = Strings::Split(text, '/');
  LifeRequest request;
  if (pieces.size() >= 3) request.givers = ReadGivers(pieces[2]);
  const std::optional<int> total = SmallNumberIn(pieces.size() >= 2 ? pieces[1] : "");
  if (!total) return request;
  request.total = *total;
  request.count = int(request.givers.size());
  return request;
}

bool LifeRequest::HasHelpedSince(std::string_view playerId, int64_t ticks) const {
  return std::ranges::any_of(givers, [&](const auto& giver) {
    const std::string_view key = giver.first;
    return key.substr(key.find('_') + 1) == playerId && giver.second >= ticks;
  });
}

void LifeRequest::AddGiver(std::string_view playerId, DateTime now) {
  givers[Concat(count + 1, "_", playerId)] = now.Ticks();
  count = int(givers.size());
}

std::string LifeRequest::ToText() const {
  std::string text = Concat(count, "/", total, "/");
  for (const auto& [key, ticks] : givers) text += Concat("{", key, ":", ticks, "},");
  return text;
}

PassGift PassGift::Read(std::string_view text) {
  const std::vector<std::string> pieces = Strings::Split(text, '/');
  PassGift gift;
  if (pieces.size() < 3) return gift;
  for (const auto& [kind, name] : kGiftNames) {
    if (name == pieces[0]) gift.rewardType = kind;
  }
  // Without a valid amount, the gift has the default amount, and nobody has claimed it.
  const std::optional<int> amount = SmallNumberIn(pieces[1]);
  if (!amount) return gift;
  gift.amount = *amount;
  gift.claimers = Strings::Split(pieces[2], ',');
  std::erase_if(gift.claimers, IsBlank);
  return gift;
}

bool PassGift::IsClaimedBy(std::string_view playerId) const { return std::ranges::count(claimers, playerId) > 0; }

int PassGift::Coins() const {
  constexpr int kMaxCoins = 9999;
  return std::clamp(amount, 0, kMaxCoins);
}

std::string PassGift::ToText() const {
  std::string text;
  for (const auto& [kind, name] : kGiftNames) {
    if (kind == rewardType) text = name;
  }
  text += Concat("/", amount, "/");
  OrderedSet<std::string> taken;
  for (const std::string& id : claimers) {
    if (IsBlank(id) || !taken.insert(id)) continue;
    text += &id == &claimers.back() ? id : id + ",";
  }
  return text;
}
