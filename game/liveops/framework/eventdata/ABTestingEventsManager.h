#pragma once

#include <vector>

#include "engine/json/Json.h"
#include "game/liveops/eventdata/EventDataLookup.h"

// clang-format off
// The names under which code asks for an event's prizes and targets from the content server. The first list has the
// events of the calendar, the second one all others.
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

// Downloads the prizes and targets of all events. The file consists of sheets with names. Wait until `Isloaded` is true
// before you ask for a sheet, and use the built-in table if there is none.
class ABTestingEventsManager final : public EventDataLookup {
 public:
  static constexpr char kFileName[] = "AllEventRewardFile";
  static inline Ref<ABTestingEventsManager> instance;

  void LoadEventData();
  // Returns the first sheet with exactly this name, or null.
  const Json::Raw* GetSheetJsonData(std::string_view sheetName) const;

  void OnCreated() override;
  void OnStart() override;

 private:
  void TakeFile(const std::optional<std::string>& text);

  std::vector<AzureEventClass> azureEvents;
};
