#pragma once

#include <algorithm>
#include <string>

#include "engine/objects/Description.h"
#include "game/services/accounts/records/LBUserDetail.h"

// A member of a contest's group: the player or a bot, or a teammate in a team event. Each event derives its own type,
// and describes these fields under the keys that it stores.
struct IBotData {
  int Gain() const { return std::max(ReachScore - startScore, 0); }
  bool IsPlayer() const;
  // Turns this member into the player, with the player's present name, face and frame.
  void TakePlayersLook();
  // Returns a record that rankings and portraits can show. For players who are signed in it is their own, otherwise one
  // is made from this member.
  UserPtr ToUser() const;

  std::string UserID;
  std::string DisplayName;
  int Avtar = 0;
  int Frame = 0;
  int startScore = 0;
  int ReachScore = 0;
  // The place in the ranking, from 1. 0 means that there is no place yet.
  int Rank = 0;
  bool IsClaimed = false;
  // How many seconds the bot needs for a level. 0 for the player.
  int LevelTime = 0;

 protected:
  // Describes all fields. Only the keys of the two scores differ between the contests.
  template <class User>
  static void DescribeAs(Description<User>& type, const char* startKey, const char* reachKey) {
    type.Field("UserID", &User::UserID)
        .Field("DisplayName", &User::DisplayName)
        .Field("Avtar", &User::Avtar)
        .Field("Frame", &User::Frame)
        .Field(startKey, &User::startScore)
        .Field(reachKey, &User::ReachScore)
        .Field("Rank", &User::Rank)
        .Field("IsClaimed", &User::IsClaimed)
        .Field("LevelTime", &User::LevelTime);
  }
};
