#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "game/core/globals/GlobalVariable.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/liveops/common/BotHandler.h"
#include "game/liveops/framework/clock/ServerTimeCheckController.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/shell/payouts/Payouts.h"

struct ByGain {
  bool operator()(const IBotData& a, const IBotData& b) const { return a.Gain() > b.Gain(); }
};

// The player and his simulated opponents in one contest. `User` derives from IBotData; `IsAhead` orders the ranking.
// An event's record derives from it and describes the members that it stores.
template <class User, class IsAhead = ByGain>
struct ContestGroup {
  // From now, with the player alone.
  User& Begin() {
    StartDate = GameUtilities::Now().Ticks();
    CurrentUserID = GlobalVariable::GuestID;
    eventGrpUsers.assign(1, {});
    eventGrpUsers[0].TakePlayersLook();
    return eventGrpUsers[0];
  }
  void AddBot(int levelTime, int reachScore = 0) {
    // A ranking has each name once, if there are enough of them.
    constexpr int kTries = 20;
    User& bot = eventGrpUsers.emplace_back();
    const auto isNameTaken = [&] {
      return std::ranges::count(eventGrpUsers, bot.DisplayName, &IBotData::DisplayName) > 1;
    };
    int tries = 0;
    do BotHandler::GenerateBotData(bot, levelTime, 0, reachScore);
    while (++tries < kTries && isNameTaken());

    std::vector<int> facesOfOthers;
    for (const User& user : eventGrpUsers) facesOfOthers.push_back(user.Avtar);
    facesOfOthers.pop_back();
    BotHandler::ChooseFace(bot, facesOfOthers);
  }

  // Since the group was made. The rivals' time ends with the contest, whenever one looks.
  double SecondsOfContest(std::string_view eventName) const {
    const DateTime start = DateTime::FromTicks(StartDate);
    return (std::min(GameUtilities::Now(), RoundOf(eventName).until) - start).TotalSeconds();
  }
  bool IsOver(std::string_view eventName) const { return GameUtilities::Now() >= RoundOf(eventName).until; }
  // A clock that was ahead has begun it, or one that is behind finds it here.
  bool IsToCome(std::string_view eventName) const { return GameUtilities::Now() < RoundOf(eventName).from; }
  bool IsOfCurrentPeriod(std::string_view eventName) const {
    return ServerTimeCheckController::CheckEvent_LastupdateTime(eventName, StartDate);
  }
  bool HasPointsOfCurrentPeriod(std::string_view eventName) {
    const User* const player = Player();
    return player && player->Gain() > 0 && IsOfCurrentPeriod(eventName);
  }
  // `progress` says what a bot with that level time has gained by now. No score ever falls.
  void RaiseBots(const std::function<int(int levelTime)>& progress) {
    for (User& user : eventGrpUsers) {
      if (user.IsPlayer() || user.LevelTime <= 0) continue;
      user.ReachScore = std::max(user.ReachScore, user.startScore + progress(user.LevelTime));
    }
  }

  // None for a stranger.
  User* Find(std::string_view userId) {
    const auto found = std::ranges::find(eventGrpUsers, userId, &IBotData::UserID);
    return found == eventGrpUsers.end() ? nullptr : &*found;
  }
  User* Player() { return Find(GlobalVariable::GuestID); }
  // Equals keep their order, so the player wins a tie.
  std::vector<User> Sorted() const {
    std::vector<User> sorted = eventGrpUsers;
    std::ranges::stable_sort(sorted, IsAhead());
    return sorted;
  }
  // From 0; -1 for a stranger.
  int PositionOf(std::string_view userId) const {
    const std::vector<User> sorted = Sorted();
    const auto found = std::ranges::find(sorted, userId, &IBotData::UserID);
    return found == sorted.end() ? -1 : int(found - sorted.begin());
  }

  // In which its prizes are given once.
  Payouts::Round RoundOf(std::string_view eventName) const {
    return CheckEventActivateDeActivate::GetRound(eventName, DateTime::FromTicks(StartDate));
  }

  // In ticks.
  int64_t StartDate = 0;
  std::string CurrentUserID;
  // The player first.
  std::vector<User> eventGrpUsers;
};
