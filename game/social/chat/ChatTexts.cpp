#include "game/social/chat/ChatTexts.h"

#include "engine/objects/Strings.h"
#include "game/ports/ServerClockPort.h"
#include "game/social/chat/ChatHandler.h"

bool LifeRequest::HasHelpedToday(std::string_view playerId) const {
  return HasHelpedSince(playerId, ServerClockPort::Get().CloudTime().Date().Ticks());
}

bool LifeRequest::HasHelpedSince(std::string_view playerId, int64_t ticks) const {
  return std::ranges::any_of(givers, [&](const auto& giver) {
    const std::string_view key = giver.first;
    return key.substr(key.find('_') + 1) == playerId && giver.second >= ticks;
  });
}

void LifeRequest::AddGiver(std::string_view playerId) {
  givers[Concat(count + 1, "_", playerId)] = ServerClockPort::Get().CloudTime().Ticks();
  count = int(givers.size());
}

std::string LifeRequest::ToText() const { return ChatHandler::SetHeartCountIntoStringFormat(count, total, givers); }

int PassGift::Coins() const {
  constexpr int kMostCoins = 9999;
  return std::clamp(amount, 0, kMostCoins);
}

bool PassGift::IsClaimedBy(std::string_view playerId) const { return std::ranges::count(claimers, playerId) > 0; }
