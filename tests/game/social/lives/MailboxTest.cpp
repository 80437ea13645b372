#include "engine/objects/Strings.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/core/items/ScoreTypeEnum.h"
#include "game/core/items/UnlimitedTypeEnum.h"
#include "game/core/store/DBKeys.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/level/lives/LifeManager.h"
#include "game/social/globalchat/GlobalChatData.h"
#include "game/social/globalchat/GlobalChatManager.h"
#include "game/social/lives/LifeReqSendGetFunctionality.h"
#include "game/social/lives/LifeSendGetManager.h"
#include "game/social/lives/LivesData.h"
#include "tests/game/social/Social.h"
#include "tests/game/social/friends/Friends.h"

namespace {

constexpr char kOwnLives[] = "FBLeaderBoardNew/LeaderBoard/LBLivesData/57";

void SendLives(Game& game, const Fields& lives) {
  Village::Operator().At(kOwnLives).Merge(lives);
  game.Advance(0.5);
}

void OpenMailbox(Game& game) {
  game.Tap("post");
  game.UntilPopup("LifeSendGetManager");
  game.Advance(1);
}

std::vector<LivesData*> Rows() { return LifeSendGetManager::THIS->Object().GetBelow<LivesData>(); }

TEST(Lives, RemovingOneKeepsLaterOnes) {
  Social::Enter({.data = Social::Member()}, [](Game& game) {
    const std::string path = Concat("FBLeaderBoardNew/LeaderBoard/LBLivesData/", Village::kNeighbour);
    Village::Operator().At(path).Set({{"1000", "57:Poppy"}, {"1001", "57:Poppy"}});
    Documents::SetUser(Village::kNeighbour);
    LifeReqSendGetFunctionality::RemoveLifeRequest(Village::kNeighbour, 1000);
    Village::Operator().At(path).Merge({{"3000", "3:Late"}});
    game.Step(5);
    EXPECT_EQ(game.Cloud().Peek(path).GetFields(), (Fields{{"1001", "57:Poppy"}, {"3000", "3:Late"}}));
    LifeReqSendGetFunctionality::RemoveLifeRequests(Village::kNeighbour, 5);
    game.Step(5);
    EXPECT_FALSE(game.Cloud().Peek(path).IsFound());
  });
}

// This player has no lives left and so can't enter a level. Coming home from one would load the mailbox anyway.
TEST(Mailbox, WhoStartsWithoutANetworkHearsOfHisLivesAsSoonAsThereIsOne) {
  const DataFolder data = Social::Member().Level(11).Lives(0);
  Social::Enter({.data = data}, [](Game& game) {
    SendLives(game, {{"1000", "1:Ann"}, {"1001", "2:Bo"}});
    EXPECT_EQ(game.Text("post/badge/amount"), "2");
  });
  Play({.data = data}, [](Game& game) {
    game.SetOnline(false);
    LevelRoad::GoHome(game);
    game.Advance(20);
    EXPECT_EQ(game.Text("post/badge/amount"), "2");
    game.SetOnline(true);
    game.Advance(5);
    EXPECT_EQ(game.Text("post/badge/amount"), "2");
    SendLives(game, {{"1002", "3:Cy"}});
    EXPECT_EQ(game.Text("post/badge/amount"), "3");
    EXPECT_TRUE(GameFriendsManager::Instance->isInitialized);
    EXPECT_TRUE(GlobalChatManager::Instance->isInitialized);
  });
}

// Before the teams unlock, players can already ask the global chat and their friends for lives.
TEST(Mailbox, LivesCanBeTakenBeforeTheTeamsUnlock) {
  Social::Enter({.data = Social::Member().Level(8).Lives(0)}, [](Game& game) {
    Social::OpenCommunity(game);
    SendLives(game, {{"1000", "1:Ann:world"}});
    game.Tap("worldTab");
    game.Tap("worldLives");
    game.UntilPopup("LifeSendGetManager");
    game.Advance(1);
    game.Tap("accept");
    EXPECT_EQ(game.Prefs().GetInt("LifeStorage"), 1);
  });
}

TEST(Mailbox, ALifeIsTakenOnceAndOnlyOnlineAndWithRoomForIt) {
  const DataFolder data = Social::Member().Lives(3);
  Social::Enter({.data = data}, [](Game& game) {
    SendLives(game, {{"1000", "1:<size=200>Ann:e"}, {"1001", "2:Bo"}, {"1002", "3:Cy"}, {"x", "4:Di"}, {"1003", 7}});
    EXPECT_EQ(game.Text("post/badge/amount"), "3");
    OpenMailbox(game);
    EXPECT_TRUE(game.Shows("<size=200>Ann"));

    game.SetOnline(false);
    game.Tap("accept");
    EXPECT_EQ(game.Prefs().GetInt("LifeStorage"), 3);
    EXPECT_EQ(Rows().size(), 3u);
    game.SetOnline(true);
    Rows()[0]->AccecptClick();
    Rows()[0]->AccecptClick();
    EXPECT_EQ(game.Prefs().GetInt("LifeStorage"), 4);
    game.Advance(1);
    game.Tap("accept");
    game.Advance(1);
    game.Tap("accept");
    game.UntilShows("You already have 5 lives or more");
    EXPECT_EQ(Rows().size(), 1u);
    EXPECT_EQ(game.Text("lifeCount"), "5");
    EXPECT_EQ(game.Text("post/badge/amount"), "1");
  });
  Social::Enter({.data = data}, [](Game& game) {
    DataStoreManager::SetAmount(ScoreTypeEnum::Life, -1);
    OpenMailbox(game);
    ASSERT_EQ(Rows().size(), 1u);
    SendLives(game, {{"x", FieldValue::DeleteField()}, {"1003", FieldValue::DeleteField()}});
    game.Tap("accept");
    game.UntilShows("No lives yet");
    EXPECT_FALSE(game.Cloud().Peek(kOwnLives).IsFound());
    EXPECT_FALSE(game.Find("post/badge"));

    SendLives(game, {{"5000", "1:Ann"}});
    DataStoreManager::SetAmount(UnlimitedTypeEnum::Life, 30);
    game.Tap("accept");
    game.UntilShows("unlimited lives");
  });
}

TEST(Mailbox, AWorldChatLifeOfTheSameSecondLeavesTheTeamsAlone) {
  const DataFolder data = Social::Member().Lives(1);
  Social::Enter({.data = data}, [](Game& game) {
    game.Until("the world's chat", [] { return GlobalChatManager::Instance->isInitialized; });
    const GlobalChatData help(Village::kNeighbour, MessageType::HelpType, "57");
    Village::Operator()
        .At(FirebaseDocumentPaths::GetGlobalChatUserDoc(Village::kNeighbour).Path())
        .Merge(help.ToField());
    SendLives(game, {{help.FieldName(), Concat(Village::kNeighbour, ":Ann")}});
    EXPECT_EQ(game.Text("post/badge/amount"), "2");
    OpenMailbox(game);
    game.Back();
    OpenMailbox(game);
    ASSERT_EQ(Rows().size(), 2u);
    Rows()[1]->AccecptClick();
    game.Advance(1);
    EXPECT_TRUE(game.Cloud().Peek(kOwnLives).Has(help.FieldName()));
  });
  Social::Enter({.data = data}, [](Game& game) {
    OpenMailbox(game);
    EXPECT_EQ(Rows().size(), 1u);
    EXPECT_TRUE(game.Shows("From your team"));
  });
}

TEST(Mailbox, ALifeThatWasTakenOnTheTabletIsNotOfferedOnThePhone) {
  const SharedCloud cloud;
  const std::string second = "1000";
  Social::Enter(cloud.On("tablet", Social::Member().Lives(1)), [&](Game& game) {
    game.Until("the world's chat", [] { return GlobalChatManager::Instance->isInitialized; });
    const GlobalChatData help(Village::kNeighbour, MessageType::HelpType, "57");
    Village::Operator()
        .At(FirebaseDocumentPaths::GetGlobalChatUserDoc(Village::kNeighbour).Path())
        .Merge(help.ToField());
    SendLives(game, {{second, Concat(Village::kNeighbour, ":Ann")}});
    OpenMailbox(game);
    ASSERT_EQ(Rows().size(), 2u);
    for (LivesData* const row : Rows()) row->AccecptClick();
    game.Advance(1);
    EXPECT_EQ(game.Prefs().GetInt("LifeStorage"), 3);
  });
  Social::Enter(cloud.On("phone", Social::Member().Lives(1)), [](Game& game) {
    game.Until("the world's chat", [] { return GlobalChatManager::Instance->isInitialized; });
    game.Advance(1);
    EXPECT_FALSE(game.Find("post/badge"));
    OpenMailbox(game);
    EXPECT_TRUE(Rows().empty());
  });
}

TEST(Mailbox, ALifeThatWasTakenOnTheTabletDuringALevelNoLongerCountsAtHome) {
  Social::Enter({.data = Social::Member()}, [](Game& game) {
    SendLives(game, {{"1000", "1:Ann"}});
    EXPECT_EQ(game.Text("post/badge/amount"), "1");
    LevelRoad::OpenDoor(game);
    game.Tap("play");
    LevelRoad::UntilPlaying(game);
    Village::Operator().At(kOwnLives).Delete();
    Village::Operator().At(Concat(kOwnLives, "/Accepted/Lives")).Merge({{"57:0:1000:1", 1000}});
    LevelRoad::Win(game);
    game.Advance(2);
    game.Tap("continue");
    LevelRoad::GoHome(game);
    game.Advance(2);
    EXPECT_FALSE(game.Find("post/badge"));
  });
}

TEST(Mailbox, ALifeThatWasTakenWhileTheServerWasAwayIsNotOfferedOnThePhoneEither) {
  const SharedCloud cloud;
  Social::Enter(cloud.On("tablet", Social::Member().Lives(1)), [&](Game& game) {
    SendLives(game, {{"1000", Concat(Village::kNeighbour, ":Ann")}});
    OpenMailbox(game);
    game.Cloud().FailNext("Transact", 100).FailNext("Merge", 1);
    game.Tap("accept");
    game.UntilShows("No lives yet");
    game.Tap("LifeSendGetManager/close");
    game.Advance(1);
    // The next visit to the mailbox or the main screen tells the player's other devices.
    OpenMailbox(game);
    EXPECT_EQ(game.Prefs().GetInt("LifeStorage"), 2);
    EXPECT_TRUE(game.Cloud().Peek(kOwnLives).IsFound());
  });
  Social::Enter(cloud.On("phone", Social::Member().Lives(1)), [](Game& game) {
    OpenMailbox(game);
    EXPECT_TRUE(Rows().empty());
  });
}

TEST(Mailbox, AFloodOfForgedLivesShowsAHundred) {
  Social::Enter({.data = Social::Member().Lives(1)}, [](Game& game) {
    Fields lives;
    for (int second = 0; second < 5000; ++second) lives[Concat(1000 + second)] = Concat(second, ":Nobody");
    SendLives(game, lives);
    EXPECT_EQ(game.Text("post/badge/amount"), "100");
    OpenMailbox(game);
    EXPECT_EQ(Rows().size(), 100u);
  });
}

TEST(Mailbox, WhoHasFiveTakesNoMoreWhateverHisPassHasRoomFor) {
  Social::Enter({.data = Social::Member().Lives(5)}, [](Game& game) {
    game.Prefs().Set(DBKeys::SeasonPassPurchaseIDs, std::string("bought"));
    LifeManager::MaxLife = LifeManager::kMaxLifeWithSeasonPass;
    SendLives(game, {{"1000", "1:Ann"}});
    OpenMailbox(game);
    game.Tap("accept");
    game.UntilShows("You already have 5 lives or more");
    EXPECT_EQ(game.Prefs().GetInt("LifeStorage"), 5);
    EXPECT_EQ(Rows().size(), 1u);
  });
}

TEST(Mailbox, AFriendsLifeLeavesTheirChatWhenItIsAccepted) {
  Social::Enter({.data = Social::Member().Lives(1)}, [](Game& game) {
    Friendly::Befriend(Friendly::kAnn, Friendly::kBen);
    GameFriendshipData friendship = Friendly::Friendship();
    friendship.gameFriendChatDatas.push_back(
        {Friendly::kBen, Clock::Utc().Unix(), int(MessageType::HelpType), Friendly::kAnn});
    Friendly::Store(friendship);
    game.Advance(1);
    EXPECT_EQ(game.Text("post/badge/amount"), "1");
    OpenMailbox(game);
    EXPECT_TRUE(game.Shows("Game friend"));
    game.Tap("accept");
    game.UntilShows("No lives yet");
    EXPECT_EQ(game.Prefs().GetInt("LifeStorage"), 2);
    EXPECT_TRUE(Friendly::Friendship().gameFriendChatDatas.empty());

    // A life that a friend gives on request is stored with the lives from the team.
    SendLives(game, {{"1000", Concat(Friendly::kBen, ":Ben:friend")}});
    game.UntilShows("From a friend");
  });
}

TEST(Mailbox, ALifeThatTheCloudFailedToTakeOutDoesNotComeBack) {
  const DataFolder data = Social::Member().Lives(1);
  Social::Enter({.data = data}, [](Game& game) {
    Friendly::Befriend(Friendly::kAnn, Friendly::kBen);
    GameFriendshipData friendship = Friendly::Friendship();
    friendship.gameFriendChatDatas.push_back(
        {Friendly::kBen, Clock::Utc().Unix(), int(MessageType::HelpType), Friendly::kAnn});
    Friendly::Store(friendship);
    SendLives(game, {{"1000", "1:Ann"}});
    OpenMailbox(game);
    game.Cloud().FailNext("Transact", 100).FailNext("Do", 100);
    for (LivesData* const row : Rows()) row->AccecptClick();
    game.UntilShows("No lives yet");
    EXPECT_EQ(game.Prefs().GetInt("LifeStorage"), 3);
    EXPECT_TRUE(game.Cloud().Peek(kOwnLives).IsFound());
    EXPECT_EQ(Friendly::Friendship().gameFriendChatDatas.size(), 1u);
  });
  Social::Enter({.data = data}, [](Game& game) {
    OpenMailbox(game);
    EXPECT_TRUE(Rows().empty());
    EXPECT_FALSE(game.Cloud().Peek(kOwnLives).IsFound());
    EXPECT_TRUE(Friendly::Friendship().gameFriendChatDatas.empty());
  });
}

}  // namespace
