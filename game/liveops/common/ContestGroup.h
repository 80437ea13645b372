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

// The player and the bots in one contest, or the player's team in a team event. `User` is derived from IBotData, and
// `IsAhead` sorts the ranking. Each event derives its stored record from this class, and describes its fields.
template <class User, class IsAhead = ByGain>
struct ContestGroup {
  // Starts a new group, in which the player is still alone. Call AddBot next.
  User& Begin() {
    StartDate = GameUtilities::Now().Ticks();
    CurrentUserID = GlobalVariable::GuestID;
    eventGrpUsers.assign(1, {});
    eventGrpUsers[0].TakePlayersLook();
    return eventGrpUsers[0];
  }
  void AddBot(int levelTime, int reachScore = 0) {
    // Draw again if another member has this name. Give up after some tries, because there may be too few names.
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

  // Returns the seconds from the group's start until now, or until the contest's end if that has passed. The bots don't
  // play on after it.
  double SecondsOfContest(std::string_view eventName) const {
    const DateTime start = DateTime::FromTicks(StartDate);
    return (std::min(GameUtilities::Now(), RoundOf(eventName).until) - start).TotalSeconds();
  }
  bool IsOver(std::string_view eventName) const { return GameUtilities::Now() >= RoundOf(eventName).until; }
  // True if the group's round is still to come. The clock was ahead when the group was made, or it is behind now.
  bool IsToCome(std::string_view eventName) const { return GameUtilities::Now() < RoundOf(eventName).from; }
  bool IsOfCurrentPeriod(std::string_view eventName) const {
    return ServerTimeCheckController::CheckEvent_LastupdateTime(eventName, StartDate);
  }
  bool HasPointsOfCurrentPeriod(std::string_view eventName) {
    const User* const player = Player();
    return player && player->Gain() > 0 && IsOfCurrentPeriod(eventName);
  }
  // Raises the bots' scores. `progress` returns what a bot with this level time has won so far. A score never falls.
  void RaiseBots(const std::function<int(int levelTime)>& progress) {
    for (User& user : eventGrpUsers) {
      if (user.IsPlayer() || user.LevelTime <= 0) continue;
      user.ReachScore = std::max(user.ReachScore, user.startScore + progress(user.LevelTime));
    }
  }

  // Returns null if the group has no such member.
  User* Find(std::string_view userId) {
    const auto found = std::ranges::find(eventGrpUsers, userId, &IBotData::UserID);
    return found == eventGrpUsers.end() ? nullptr : &*found;
  }
  User* Player() { return Find(GlobalVariable::GuestID); }
  // Returns the ranking. Equal members keep their stored order. The player is stored first, and so wins a tie.
  std::vector<User> Sorted() const {
    std::vector<User> sorted = eventGrpUsers;
    std::ranges::stable_sort(sorted, IsAhead());
    return sorted;
  }
  // Returns the member's position in the ranking, from 0, or -1 if the group has no such member.
  int PositionOf(std::string_view userId) const {
    const std::vector<User> sorted = Sorted();
    const auto found = std::ranges::find(sorted, userId, &IBotData::UserID);
    return found == sorted.end() ? -1 : int(found - sorted.begin());
  }

  // Returns the round in which the group was made. Its prize is paid only once in this round.
  Payouts::Round RoundOf(std::string_view eventName) const {
    return CheckEventActivateDeActivate::GetRound(eventName, DateTime::FromTicks(StartDate));
  }

  // When the group was made, in ticks.
  int64_t StartDate = 0;
  std::string CurrentUserID;
  // The player comes first.
  std::vector<User> eventGrpUsers;
};
