#include "game/deeds/DeedPaths.h"
#include "game/deeds/PlayerDeeds.h"
#include "game/social/chat/ChatHandler.h"
#include "game/social/chat/rows/TeamChatActions.h"
#include "tests/game/social/chat/Chat.h"

using testing::ElementsAre;

// The gift that a player gives to the team by buying a pass.

namespace {

TEST(TeamChat, AGiftPaysOnceAndTheNextOneInItsRowCanBeClaimed) {
  Chat::Enter([](Game& game) {
    const int64_t now = Chat::Now();
    Chat::Post(game, "61", now, "CookPassType:Coin/250/61");
    game.Tap("claim");
    game.Advance(0.5);
    game.TapAt(game.PointOf("claim"));
    game.Advance(0.5);
    EXPECT_TRUE(game.Shows("Already claimed"));
    EXPECT_EQ(Chat::Coins(game), Social::kCoins + 250);
    EXPECT_THAT(Chat::Stored(game, "61"), ElementsAre("CookPassType:Coin/250/61,57"));

    Village::Operator().At(Chat::PathOf("61")).Set({{Concat(now + 1), "CookPassType:Diamond/7/61"}});
    game.Advance(0.5);
    game.Tap("claim");
    game.Advance(0.5);
    EXPECT_EQ(Chat::Coins(game), Social::kCoins + 257);

    ChatHandler::Instance->SendCookPassMessage(ChatHandler::RewardType::Coin, 250);
    game.Advance(0.5);
    EXPECT_THAT(Chat::Stored(game, "57"), ElementsAre("CookPassType:Coin/250/57"));
    EXPECT_TRUE(game.Cloud().Peek(Village::PathOf("57"))["IsPurchasedCookPass"].Bool());
  });
}

TEST(TeamChat, AGiftThatHisOtherDeviceHasClaimedIsNotPaidHereToo) {
  Chat::Enter([](Game& game) {
    const int64_t now = Chat::Now();
    Chat::Post(game, "61", now, "CookPassType:Coin/250/61");
    game.Cloud().FailNext("Do");
    game.Tap("claim");
    game.Advance(0.5);
    Village::Operator().At(Chat::PathOf("61")).Set({{Concat(now), "CookPassType:Coin/250/61,57"}});
    game.Advance(0.5);
    TeamChatActions::PayInterruptedClaims();
    game.Advance(1);
    EXPECT_EQ(Chat::Coins(game), Social::kCoins);
  });
}

TEST(TeamChat, AGiftWhoseAnswerWasLostIsPaidAsSoonAsTheServerAnswers) {
  Chat::Enter([](Game& game) {
    const int64_t now = Chat::Now();
    Chat::Post(game, "61", now, "CookPassType:Coin/250/61");
    game.Cloud().FailNext("Do").GoOffline();
    game.Tap("claim");
    Chat::Plant(game, Chat::PathOf("61"), {{Concat(now), "CookPassType:Coin/250/61,57"}});
    const std::string note = game.Prefs().GetText("UnsettledClaims");
    Chat::Plant(game, DeedPaths::PlayerNotes("57"), {{PlayerDeeds::FieldOfTry(note.substr(note.rfind('/') + 1)), now}});
    game.Advance(1);
    EXPECT_EQ(Chat::Coins(game), Social::kCoins);
    game.Cloud().GoOnline();
    game.Until("the coins", [&] { return Chat::Coins(game) == Social::kCoins + 250; });
  });
}

TEST(TeamChat, AGiftWaitsForATeamAndTheServer) {
  const DataFolder data = Social::Member();
  Social::Enter({.data = data}, [](Game& game) {
    ChatHandler::Instance->SendCookPassMessage(ChatHandler::RewardType::Coin, 250);
    game.Advance(1);
  });
  Social::Enter({.data = data}, [](Game& game) {
    game.Cloud().FailNext("Transact", 1);
    Social::PutIntoTeam(game);
    const std::string path = Concat("FBLeaderBoardNew/LeaderBoard/LBChat/", Village::kTeam, "/Messages/57");
    game.Until("the gift is there", [&] { return game.Cloud().Peek(path).IsFound(); }, 60);
    EXPECT_EQ(game.Cloud().Peek(path).GetFields().begin()->second.Text(), "CookPassType:Coin/250/57");
    EXPECT_TRUE(game.Cloud().Peek(Village::PathOf("57"))["IsPurchasedCookPass"].Bool());
    game.Advance(30);
    EXPECT_EQ(game.Cloud().Peek(path).GetFields().size(), 1u);
  });
}

TEST(TeamChat, AGiftWhoseAnswerWasCutOffIsGivenOnceThoughItWasClaimedMeanwhile) {
  const DataFolder data = Social::Member();
  Social::Enter({.data = data}, [](Game& game) {
    Chat::Found(game);
    Chat::Open(game);
    game.Cloud().SetDelay(3);
    for (int passes = 0; passes < 2; ++passes)
      ChatHandler::Instance->SendCookPassMessage(ChatHandler::RewardType::Coin, 250);
    game.Until("the first gift", [&] { return Chat::Stored(game, "57").size() == 1; });
    const Document gifts = game.Cloud().Peek(Chat::PathOf("57"));
    Chat::Plant(game, gifts.path, {{gifts.GetFields().begin()->first, "CookPassType:Coin/250/57,61"}});
    game.Kill();
  });
  Social::Enter({.data = data}, [](Game& game) {
    game.Advance(60);
    EXPECT_THAT(Chat::Stored(game, "57"), ElementsAre("CookPassType:Coin/250/57,61", "CookPassType:Coin/250/57"));
  });
}

}  // namespace
