#pragma once

#include <string>
#include <vector>

#include "game/ports/EventParameters.h"
#include "game/shell/helpers/ItemAmountPair.h"

namespace ByteBrewEventsHeader {

inline constexpr char CarRace[] = "Car Race";
inline constexpr char LikeFever[] = "Like Fever";
inline constexpr char SpringSeason[] = "Spring Season";
inline constexpr char TeamTreasure[] = "Team Treasure";
inline constexpr char KeyLeague[] = "Key League";
inline constexpr char WeeklyChallenge[] = "Weekly Challenge";
inline constexpr char EndlessTreasure[] = "Endless Treasure";
inline constexpr char TeamTournament[] = "Team Tournament";
inline constexpr char LavaQuest[] = "Lava Quest";
inline constexpr char PlayTime[] = "Play Time";
inline constexpr char Daily100Days[] = "Daily 100 Days";
inline constexpr char BoosterRush[] = "Booster Rush";
inline constexpr char UpdateVersion[] = "Update Version";
inline constexpr char Multiplayer[] = "Multiplayer";
inline constexpr char TeamQuest[] = "Team Quest";
inline constexpr char ChefFortune[] = "Chef Fortune";
inline constexpr char DishHarvest[] = "Dish Harvest";
inline constexpr char CookPass[] = "Cook Pass";
inline constexpr char Spinner[] = "Spinner";
inline constexpr char CookingHarvest[] = "Cooking Harvest";
inline constexpr char PickPlate[] = "Pick Plate";

}  // namespace ByteBrewEventsHeader

// What a live event reports when it starts, when the player reaches a target, and when it is completed:
//   ByteBrewEvents::GameEventsEvent(ByteBrewEventsHeader::CarRace,
//                                   ByteBrewGameEvents{.Level = 57, .Target = "Target_2"}.ToDictionary());
struct ByteBrewGameEvents {
  // These two replace the rewards that were set before.
  void AddRewards(std::vector<ItemAmountPair> rewardsList) { EventReward = std::move(rewardsList); }
  void AddRewards(const ItemAmountPair& reward) { EventReward = {reward}; }
  // Returns the parameters of the event. Numbers that are 0 and empty texts are left out. The day of the week is added,
  // and rewards of the same kind are added up.
  EventParameters ToDictionary() const;

  int Level = 0;
  int Event_Start = 0;
  int Event_Start_Level = 0;
  int Event_Start_Order = 0;
  int Event_Complete = 0;
  int Event_Complete_Level = 0;
  int Event_Complete_Order = 0;
  std::string Target;
  std::vector<ItemAmountPair> EventReward;
};
