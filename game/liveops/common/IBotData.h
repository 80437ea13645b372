#pragma once

#include <algorithm>
#include <string>

#include "engine/objects/Description.h"
#include "game/services/accounts/records/LBUserDetail.h"

// Somebody in a contest: the player or a simulated opponent. An event's own record derives from it, and describes these
// members under the keys that the event stores.
struct IBotData {
  int Gain() const { return std::max(ReachScore - startScore, 0); }
  bool IsPlayer() const;
  // Makes it the player, with his name and face as they are now.
  void TakePlayersLook();
  // For a row or a portrait: the signed-in player's own record, else one made of these members.
  UserPtr ToUser() const;

  std::string UserID;
  std::string DisplayName;
  int Avtar = 0;
  int Frame = 0;
  int startScore = 0;
  int ReachScore = 0;
  // From 1; 0 is none.
  int Rank = 0;
  bool IsClaimed = false;
  // The seconds that a level takes him; 0 for the player.
  int LevelTime = 0;

 protected:
  // All members; the events differ in the keys of the two scores.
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
