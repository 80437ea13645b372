#include "game/shell/payouts/OlderPayments.h"

#include <algorithm>

#include "engine/json/Json.h"
#include "game/shell/payouts/PaidNote.h"

OlderPayments::OlderPayments(const std::string& text) { Json::ReadInto(paid, text); }

std::string OlderPayments::ToText() const { return paid.empty() ? std::string() : Json::Write(paid); }

void OlderPayments::Add(const PaidNote& note) { Add(note.by, note.gift, {note.from, note.until, note.paid}); }

void OlderPayments::Add(const OlderPayments& others) {
  for (const auto& [by, gifts] : others.paid) {
    for (const auto& [gift, rounds] : gifts) {
      for (const Round& round : rounds) Add(by, gift, round);
    }
  }
}

// Merges rounds that overlap or touch each other, because most gifts are paid every day.
void OlderPayments::Add(const std::string& by, const std::string& gift, Round round) {
  std::vector<Round>& rounds = paid[by][gift];
  std::erase_if(rounds, [&](const Round& other) {
    const bool isTouching = other[0] <= round[1] && round[0] <= other[1];
    if (isTouching) round = {std::min(round[0], other[0]), std::max(round[1], other[1]), std::max(round[2], other[2])};
    return isTouching;
  });
  rounds.insert(std::ranges::upper_bound(rounds, round), round);
}

void OlderPayments::Forget(int64_t second) {
  Remove([second](const Round& round) { return std::max(round[1], round[2]) < second; });
}

void OlderPayments::ForgetMadeBefore(int64_t second) {
  Remove([second](const Round& round) { return round[2] < second; });
}

void OlderPayments::Remove(const std::function<bool(const Round&)>& isOld) {
  for (auto& [by, gifts] : paid) {
    for (auto& [gift, rounds] : gifts) std::erase_if(rounds, isOld);
    std::erase_if(gifts, [](const auto& gift) { return gift.second.empty(); });
  }
  std::erase_if(paid, [](const auto& gifts) { return gifts.second.empty(); });
}

bool OlderPayments::Has(const PaidNote& note) const {
  return Has(note.by, note.gift, {note.from, note.until, note.paid});
}

bool OlderPayments::Has(const std::string& by, const std::string& gift, const Round& round) const {
  const auto gifts = paid.find(by);
  if (gifts == paid.end()) return false;
  const auto rounds = gifts->second.find(gift);
  return rounds != gifts->second.end() && std::ranges::any_of(rounds->second, [&](const Round& known) {
           return known[0] <= round[0] && round[1] <= known[1];
         });
}

bool OlderPayments::HasAllOf(const OlderPayments& others) const {
  return std::ranges::all_of(others.paid, [this](const auto& gifts) {
    return std::ranges::all_of(gifts.second, [&](const auto& gift) {
      return std::ranges::all_of(gift.second, [&](const Round& round) { return Has(gifts.first, gift.first, round); });
    });
  });
}

bool OlderPayments::IsPaid(const PaidNote& gift, const std::string& except) const {
  return std::ranges::any_of(paid, [&](const auto& gifts) {
    const auto rounds = gifts.second.find(gift.gift);
    return gifts.first != except && rounds != gifts.second.end() &&
           std::ranges::any_of(rounds->second,
                               [&](const Round& round) { return gift.from < round[1] && round[0] < gift.until; });
  });
}
