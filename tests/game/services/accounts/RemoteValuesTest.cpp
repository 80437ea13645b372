#include "game/core/globals/GlobalVariable.h"
#include "game/level/progress/LevelMovesHandler.h"
#include "game/meta/quests/engine/TaskStarHandler.h"
#include "game/services/accounts/remote/FirebaseRemoteConfigManager.h"
#include "game/services/accounts/remote/RemoteSignals.h"
#include "tests/game/services/accounts/Village.h"

namespace {

void FetchRemote(Game& game, const std::map<std::string, std::string>& values) {
  for (const auto& [key, value] : values) game.Cloud().SetRemoteValue(key, value);
  FirebaseRemoteConfigManager::instance->Init();
  game.Step(4);
}

TEST(RemoteValues, TuneTheGameAndAreStillThereWhenTheNextFetchFails) {
  const Player data;
  Village::Enter(data, [](Game& game) {
    EXPECT_TRUE(FirebaseRemoteConfigManager::IsInitlized);
    EXPECT_EQ(FirebaseRemoteConfigManager::instance->GetDefaultData().size(), 20u);
    FetchRemote(game, {{"level_moves", R"({"data":[{"level":4,"moves":33}]})"},
                       {"task_stars", R"({"data":[{"TID":7,"Star":2}]})"},
                       {"bubble_ad", R"({"IsShow":false,"Time":90})"},
                       {"house_ads", " FALSE "},
                       {"story_video", "off"},
                       {"interstitial_seconds", "12.9"},
                       {"max_level", "80"},
                       {"spin_wheel_levels", "4"}});
    EXPECT_EQ(LevelMovesHandler::instance->GetLevelMoveData(4), std::pair(true, 33));
    EXPECT_EQ(TaskStarHandler::instance->GetTaskStarData(7), std::pair(true, 2));
    EXPECT_FALSE(GlobalVariable::IsBubbleAdAvalible || GlobalVariable::CanShowOfflineAd ||
                 GlobalVariable::VideoIntroShow);
    EXPECT_EQ(RemoteAds::interstitialSeconds, 12);
    EXPECT_EQ(game.Prefs().GetInt("MaxLevelInBuild"), 80);
    EXPECT_EQ(GlobalVariable::SpinWheelPopupOpenLevelCount, 4);
  });
  Play({.data = data}, [](Game& game) {
    game.Cloud().FailNext("Fetch");
    game.Until("the remote values", [] { return FirebaseRemoteConfigManager::IsInitlized; });
    EXPECT_EQ(GlobalVariable::BubbleAdTime, 90);
  });
}

TEST(RemoteValues, WhatDoesNotConvertChangesNothingAndStopsNoOther) {
  Village::Enter(Player(), [](Game& game) {
    FirebaseRemoteConfigManager::instance->remoteConfigType = RemoteConfigType::Ios_Test;
    FetchRemote(game, {{"banner_ads_ios_test", "0"},
                       {"bubble_ad_ios_test", "{"},
                       {"app_open_ads_ios_test", "perhaps"},
                       {"interstitial_seconds_ios_test", "1e99"},
                       {"starter_pack_sessions_ios_test", "2.5"},
                       {"starting_flow_ios_test", "false"},
                       {"house_ads", "false"}});
    EXPECT_TRUE(RemoteAds::canShowBannerAd && RemoteAds::canShowOpenAppAd && GlobalVariable::IsBubbleAdAvalible);
    EXPECT_FALSE(RemoteAds::interstitialSeconds);
    EXPECT_EQ(GlobalVariable::PremiumPackPopupOpenSessionCount, 1);
    EXPECT_FALSE(GlobalVariable::isStartingFlowAvalible);
    EXPECT_TRUE(GlobalVariable::CanShowOfflineAd);
  });
}

}  // namespace
