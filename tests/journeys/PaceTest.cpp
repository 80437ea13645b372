#include <gmock/gmock.h>

#include <map>

#include "engine/files/ContentFiles.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/services/monetisation/offers/PiggyBank.h"
#include "tests/driver/Player.h"

namespace {

using testing::SizeIs;

constexpr int kLastUnlockLevel = 69;
// Features whose unlock levels are set in the code, not in the content. "daily rewards" are the calendar, the play time
// rewards and the free coins.
const std::map<int, std::vector<std::string>> kFixedInCode = {
    {6, {"daily rewards"}}, {8, {"special bundles"}}, {11, {"teams and tile games"}}, {32, {"endless treasure"}}};

std::vector<Json::Node> Schedules() {
  std::vector<Json::Node> all;
  for (const std::string& file : ContentFiles::List("collections/schedules", ".json"))
    all.push_back(ContentFiles::ReadJson(file));
  return all;
}

std::map<int, std::vector<std::string>> FeaturesByLevel() {
  auto features = kFixedInCode;
  features[PiggyBank().UnlockLevel()].push_back("piggy bank");
  for (const Json::Node& event : Schedules()) features[event["UnlockedAt"].Int()].push_back(event["EventName"].Text());

  const Json::Node settings = ContentFiles::ReadJson("collections/Settings.json");
  for (const Json::Node& row : settings["Settings"]["rows"]) {
    if (row[size_t(0)].Text().starts_with("UnlockLevel.")) features[row[1].Int()].push_back(row[size_t(0)].Text());
  }
  const Json::Node daily = ContentFiles::ReadJson("templates/events/dock.json");
  for (const Json::Node& button : daily["children"][size_t(0)]["children"]) {
    const bool isDailyReward =
        button["level"].Int() == kFixedInCode.begin()->first && button["event"].Text().ends_with("_Reward");
    if (button.Has("level") && !isDailyReward) features[button["level"].Int()].push_back(button["name"].Text());
  }
  // The starter pack appears one level after the number in its file, the VIP offer one level before.
  const Json::Node starter = ContentFiles::ReadJson("collections/StarterOffers.json");
  features[starter["_StarterPackUnlock"]["UnlockAtLevel"].Int() + 1].push_back("starter pack");
  const Json::Node vip = ContentFiles::ReadJson("collections/VipOffers.json");
  features[vip["VIPOfferDataList"][size_t(0)]["unlockAtLevel"].Int() - 1].push_back("VIP");
  return features;
}

TEST(Pace, FeaturesUnlockOneAtATime) {
  Play({}, [](Game&) {
    const auto features = FeaturesByLevel();
    EXPECT_THAT(features, SizeIs(testing::Gt(30)));
    for (const auto& [level, names] : features) {
      EXPECT_THAT(names, SizeIs(1)) << "level " << level;
      EXPECT_TRUE(level > 1 && level <= kLastUnlockLevel) << names.front();
    }
    const Json::Node passes = ContentFiles::ReadJson("templates/passes/services.json");
    EXPECT_THAT(features.at(passes["components"]["SeasonPassController"]["unlockAtLevel"].Int()),
                testing::Contains("CafePassEvent"));
  });
}

// Returns the names of the events that run now. Leaves out the harvest, which always runs.
std::vector<std::string> EventsRunningAt(int level) {
  std::vector<std::string> running;
  for (const Json::Node& event : Schedules()) {
    const std::string name = event["EventName"].Text();
    const bool comesAndGoes = event["timerType"].Text() != "None" && name != "BoosterHarvestEvent";
    if (comesAndGoes && event["UnlockedAt"].Int() <= level && CheckEventActivateDeActivate::IsEventActive(name))
      running.push_back(name);
  }
  return running;
}

// Five or six events a day are best. The limits are wider, so that an author can move an event without breaking this
// test.
TEST(Pace, EventsAreSpreadOverTheDaysOfTheWeek) {
  constexpr int kLevel = 60;
  Play({.data = Player().Level(kLevel), .realEvents = true}, [](Game& game) {
    GameSteps::GoHome(game);
    for (int day = 0; day < 7; ++day) {
      game.SetUtc(CheckEventActivateDeActivate::GetNowDateTime().AddDays(1));
      EXPECT_THAT(EventsRunningAt(kLevel), SizeIs(testing::AllOf(testing::Ge(4), testing::Le(7)))) << day;
    }
  });
}

}  // namespace
