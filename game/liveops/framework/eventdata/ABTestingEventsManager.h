#pragma once

#include <vector>

#include "engine/json/Json.h"
#include "game/liveops/eventdata/EventDataLookup.h"

// clang-format off
// What tuning data is asked for by: the events of the calendar, and those outside it.
NAMED_ENUM(EventCalenderName, CookPass, EndlessTreasure, ChefFortune, WeeklyHunt, FoodRush, ChefDelivery, CookingHarvest, ColorEvent, LikeFever,
  TeamTournamnet, SpringSeason, BoosterRush, KeyLeague, TeamTreasure, CarRace, PickPlate, SignatureDish, Grocery,
  DavazuzevIveza, Dice, BuildUp, TeamQuest, LavaQuest, DishHarvest);
// clang-format on
NAMED_ENUM(ZUR_Events, WelcomeBack, UpdateVersion, DailyReward, Playtime, SpinWheel, VipOffer);

struct AzureEventClass {
  static void Describe(Description<AzureEventClass>& type);

  std::string SheetName;
  Json::Raw Data;
};

// The reward tables of all events, as named sheets. Who wants one waits for Isloaded, and keeps his own table without.
class ABTestingEventsManager final : public EventDataLookup {
 public:
  static constexpr char kFileName[] = "AllEventRewardFile";
  static inline Ref<ABTestingEventsManager> instance;

  void LoadEventData();
  // The first of exactly that name, or none.
  const Json::Raw* GetSheetJsonData(std::string_view sheetName) const;

  void OnCreated() override;
  void OnStart() override;

 private:
  void TakeFile(const std::optional<std::string>& text);

  std::vector<AzureEventClass> azureEvents;
};
