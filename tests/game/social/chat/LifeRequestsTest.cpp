#include <unistd.h>

#include <fstream>
#include <list>

#include "engine/ui/Button.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/deeds/DeedPaths.h"
#include "game/deeds/PlayerDeeds.h"
#include "game/deeds/TeamChat.h"
#include "game/deeds/WorldDeeds.h"
#include "game/liveops/framework/starters/EventsStarterController.h"
#include "game/services/accounts/cloudsave/IFirebaseDataSave.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/social/chat/rows/TeamChatActions.h"
#include "game/social/chat/screen/ChatTeamPanel.h"
#include "game/social/community/LBPopupManager.h"
#include "game/social/lives/LifeReqSendGetFunctionality.h"
#include "tests/game/social/chat/Chat.h"
#include "tests/game/social/teams/Teams.h"
#include "tests/support/ChildProcess.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::MatchesRegex;

// Members of a team ask for lives in its chat, and others help them.

namespace {

TEST(TeamChat, AHelpPaysOnceADayAndTheFifthEndsTheRequest) {
  Chat::Enter([](Game& game) {
    int questSteps = 0;
    EventsStarterController::onGameEventTargetRaise.Add(Forever(), [&] { ++questSteps; });
    const int64_t asked = Chat::Now();
    Chat::Post(game, "61", asked, "RequestingHeartType:0/5/");
    game.Prefs().Set(DBKeys::LifeStorage, 0);
    game.Tap("help");
    game.UntilShows("You have no lives left!");
    game.Prefs().Set(DBKeys::LifeStorage, 5);

    game.Cloud().FailNext("Do");
    game.Tap("help");
    game.Advance(0.3);
    EXPECT_EQ(Chat::Coins(game), Social::kCoins);
    game.Tap("help");
    game.Find("help")->Get<Button>()->OnClick.Raise();
    game.Advance(0.5);
    EXPECT_EQ(Chat::Coins(game), Social::kCoins + 5);
    EXPECT_EQ(questSteps, 1);
    EXPECT_EQ(game.Text("help"), "Sent");
    EXPECT_THAT(Chat::Stored(game, "61"), ElementsAre(MatchesRegex(R"(RequestingHeartType:1/5/\{1_57:[0-9]{18}\},)")));
    EXPECT_THAT(Chat::ValuesOf(Chat::LivesOf(game, "61")), ElementsAre("57:Poppy"));
    EXPECT_EQ(game.Cloud().Peek(Chat::kTeamPath)["Help"].Int(), 1);
    EXPECT_EQ(game.Cloud().Peek(Village::PathOf("57"))["Help"].Int(), 1);

    const int64_t yesterday = GameUtilities::Now().AddDays(-1).Ticks();
    Chat::Post(game, "61", asked, Concat("RequestingHeartType:4/5/{1_57:", yesterday, "},{2_a:1},{3_b:1},{4_c:1},"));
    game.Tap("help");
    game.Advance(0.5);
    EXPECT_THAT(Chat::Stored(game, "61"), IsEmpty());
    EXPECT_EQ(Chat::Rows(game), 0);
    EXPECT_EQ(Chat::LivesOf(game, "61").GetFields().size(), 2u);
    EXPECT_EQ(Chat::Coins(game), Social::kCoins + 10);
  });
}

TEST(TeamChat, ARequestWhoseAnswerWasLostStandsOnceThoughSomebodyHasHelped) {
  Chat::Enter([](Game& game) {
    game.Cloud().FailNext("Do");
    ChatTeamPanel::THIS->AskHeartBtnClick();
    game.Advance(0.5);
    Chat::Plant(game, Chat::PathOf("57"),
                {{Concat(Chat::Now()), "RequestingHeartType:1/5/{1_62:638712864000000000},"}});
    ChatTeamPanel::THIS->AskHeartBtnClick();
    game.Advance(0.5);
    EXPECT_EQ(Chat::Stored(game, "57").size(), 1u);
    EXPECT_TRUE(game.Prefs().Has(ChatTeamPanel::kAskTimeKey));
  });
}

TEST(TeamChat, AHelpKeepsWhatOthersWroteMeanwhile) {
  Chat::Enter([](Game& game) {
    const int64_t asked = Chat::Now();
    Chat::Post(game, "61", asked, "RequestingHeartType:0/5/");
    game.Cloud().SetDelay(2);
    Chat::Plant(game, Chat::PathOf("61"),
                {{Concat(asked), "RequestingHeartType:1/5/{1_62:7},"}, {Concat(asked + 1), "ChatType:thanks"}});
    game.Cloud().Other("61").At(Village::PathOf("61")).Update({{"ReachLevel", 99}});
    game.Tap("help");
    game.Advance(7);
    EXPECT_THAT(Chat::Stored(game, "61"), ElementsAre(HasSubstr(":2/5/{1_62:7},{2_57:"), "ChatType:thanks"));
    const Document asker = game.Cloud().Peek(Village::PathOf("61"));
    EXPECT_EQ(std::pair(asker["ReachLevel"].Int(), asker["Request"].Int()), std::pair(99, 1));
  });
}

TEST(TeamChat, EightGamesHelpAndWriteAtOnce) {
  constexpr int kFirst = 71, kGames = 8;
  const SharedCloud cloud;
  const DataFolder asker = Social::Member();
  Play(cloud.On("poppy", asker), [](Game& game) {
    Chat::Found(game);
    for (int id = kFirst; id < kFirst + kGames; ++id) Chat::AddPlayer(game, Concat(id), Concat("Helper", id));
    Chat::Open(game);
    game.Tap("ask");
    game.Advance(1);
  });
  const auto count = [&](std::string_view mark) {
    int found = 0;
    for (int id = kFirst; id < kFirst + kGames; ++id) found += std::filesystem::exists(cloud.File(Concat(mark, id)));
    return found;
  };
  std::list<ChildProcess> games;
  for (int id = kFirst; id < kFirst + kGames; ++id) {
    games.emplace_back([&] {
      Play(cloud.On(Concat(id), Social::Member(Concat(id), Concat("Helper", id))), [&](Game& game) {
        Chat::Open(game);
        const Ref<Button> help = game.Find("help")->Get<Button>();
        std::ofstream(cloud.File(Concat("ready", id))) << id;
        for (int wait = 0; wait < 30'000 && count("ready") < kGames; ++wait) usleep(1000);
        help->Click();
        Chat::Write(game, Concat("from ", id));
        if (Chat::Coins(game) > Social::kCoins) std::ofstream(cloud.File(Concat("paid", id)));
      });
      return int(testing::Test::HasFailure());
    });
  }
  for (ChildProcess& game : games) EXPECT_EQ(game.Wait(), 0);
  EXPECT_EQ(count("paid"), 5);
  Play(cloud.On("poppy", asker), [&](Game& game) {
    Chat::Open(game);
    EXPECT_EQ(Chat::LivesOf(game, "57").GetFields().size(), 5u);
    EXPECT_THAT(Chat::Stored(game, "57"), IsEmpty());
    EXPECT_THAT(Chat::ListedTexts(), testing::AllOf(testing::SizeIs(kGames), testing::Each(HasSubstr("from "))));
  });
}

TEST(TeamChat, TheRequestOfSomebodyWhoHasLeftIsDeleted) {
  Chat::Enter([](Game& game) {
    Chat::Post(game, "62", Chat::Now(), "RequestingHeartType:0/5/");
    Village::Operator().At(Village::PathOf("62")).Update(UserManager::Stamped({{"TeamID", ""}}));
    game.Advance(1);
    EXPECT_EQ(Chat::Rows(game), 0);
    EXPECT_THAT(Chat::Stored(game, "62"), IsEmpty());
  });
}

TEST(TeamChat, AskingForLivesNeedsRoomInTheMailboxAndRestsFourHours) {
  Chat::Enter([](Game& game) {
    for (int life = 1; life <= 11; ++life) LifeReqSendGetFunctionality::LivesData()[life] = "61:Ann";
    game.Tap("ask");
    game.UntilShows("Your mailbox is already full");
    LifeReqSendGetFunctionality::LivesData().erase(1);
    game.Tap("ask");
    game.Advance(0.5);
    EXPECT_EQ(game.Text("restTime"), "03:59:59");
    EXPECT_THAT(Chat::Stored(game, "57"), ElementsAre("RequestingHeartType:0/5/"));
    EXPECT_GT(game.Cloud().Peek(Village::PathOf("57"))["TeamLifeTime"].AsInteger(), 0);

    game.SetUtc(Clock::Utc().AddSeconds(4 * 3600 - 10));
    game.Advance(2);
    EXPECT_FALSE(game.Find("ask"));
    game.Advance(9);
    game.Tap("ask");
    game.Advance(1);
    EXPECT_THAT(Chat::Stored(game, "57"), ElementsAre("RequestingHeartType:0/5/", "RequestingHeartType:0/5/"))
        << "the first one stays until it is full";
    EXPECT_EQ(Chat::Rows(game), 2);
  });
}

// The player has already asked on another device, and this one doesn't know it yet. The same can happen after a kill.
TEST(TeamChat, WaitingTimeShowsAfterAskingOnAnotherDevice) {
  Chat::Enter([](Game& game) {
    using enum MessageType;
    DocumentClient& tablet = game.Cloud().Other("57");
    tablet.DoNow(TeamChat::Say(Chat::kTeam, RequestingHeartType, "0/5/"));
    tablet.DoNow(WorldDeeds::Say(RequestingHeartType, "0/3/"));
    game.Advance(10);
    game.Tap("ask");
    game.Advance(0.5);
    EXPECT_THAT(game.Text("restTime"), MatchesRegex("03:59:[45]."));
    EXPECT_FALSE(game.Shows(Terms::Get("Something Went Wrong! Please Try Again Later!")));
    CommunityTabController::instance->SideTabClick(CommunityTabController::kGlobalChatTab);
    if (game.Find("understood")) game.Tap("understood");
    game.Advance(1.5);
    game.Tap("ask");
    game.Advance(0.5);
    EXPECT_THAT(game.Text("restTime"), MatchesRegex("01:59:[45]."));
  });
}

TEST(TeamChat, ChangingTeamsKeepsTheWaitForTheNextRequest) {
  Play({.data = Social::Member()}, [](Game& game) {
    Teams::Plant(game, "7", {{"61"}, {"57", 25}});
    Teams::Plant(game, "8", {{"62"}});
    Chat::Open(game);
    game.Tap("ask");
    game.Advance(2);
    EXPECT_EQ(game.Text("restTime"), "03:59:59");
    LBPopupManager::THIS->LeaveTeam(AllTeams::GetTeamDetail("8"));
    game.Advance(3);
    EXPECT_THAT(game.Text("restTime"), testing::StartsWith("03:59:"));
    game.SetUtc(Clock::Utc().AddMinutes(240));
    game.Advance(2);
    game.Tap("ask");
    game.Advance(2);
    EXPECT_EQ(game.Text("restTime"), "03:59:59");
  });
}

TEST(TeamChat, AHelpItsLifeAndItsCoinsOutliveAKillTogether) {
  const SharedCloud cloud;
  const DataFolder data = Social::Member();
  Play(cloud.On("poppy", data), [](Game& game) {
    Chat::Found(game);
    Chat::Open(game);
    Chat::Post(game, "61", Chat::Now(), "RequestingHeartType:0/5/");
    game.Find("help")->Get<Button>()->Click();
    game.Until("the help", [&] { return Chat::LivesOf(game, "61").IsFound(); });
    game.Kill();
  });
  for (int start = 0; start < 2; ++start) {
    Play(cloud.On("poppy", data), [](Game& game) {
      Social::Arrive(game);
      EXPECT_THAT(Chat::Stored(game, "61"), ElementsAre(HasSubstr(":1/5/")));
      EXPECT_THAT(Chat::ValuesOf(Chat::LivesOf(game, "61")), ElementsAre("57:Poppy"));
      EXPECT_EQ(Chat::Coins(game), Social::kCoins + 5);
    });
  }
}

TEST(TeamChat, AHelpWhoseAnswerWasLostIsPaidAtTheNextPress) {
  Social::Enter({.data = Social::Member()}, [](Game& game) {
    Chat::Found(game);
    Chat::Open(game);
    const int64_t asked = Chat::Now();
    Chat::Post(game, "61", asked, "RequestingHeartType:0/5/");
    const MessageTypesClass request(Chat::kTeam, "61", "Ann", asked, MessageType::RequestingHeartType, "0/5/");
    game.Cloud().FailNext("Do");
    TeamChatActions::Help(request);
    game.Advance(0.5);
    LifeRequest lives;
    lives.AddGiver("57", Clock::Utc());
    Chat::Plant(game, Chat::PathOf("61"), {{Concat(asked), Concat("RequestingHeartType:", lives.ToText())}});
    const std::string note = game.Prefs().GetText("UnsettledClaims");
    Chat::Plant(game, DeedPaths::PlayerNotes("57"),
                {{PlayerDeeds::FieldOfTry(note.substr(note.rfind('/') + 1)), asked}});
    for (int press = 0; press < 2; ++press) {
      TeamChatActions::Help(request);
      game.Advance(0.5);
      EXPECT_EQ(Chat::Coins(game), Social::kCoins + 5);
    }
  });
}

TEST(TeamChat, AHelpThatBothDevicesOfAPlayerHaveTriedIsPaidOnce) {
  const SharedCloud cloud;
  const DataFolder phone = Social::Member(), tablet = Social::Member().Coins(0).With("IsCloudCopyUnread", 1);
  const auto help = [](Game& game) {
    game.Find("help")->Get<Button>()->Click();
    game.Advance(1);
  };
  Play(cloud.On("phone", phone), [](Game& game) {
    Chat::Found(game);
    Chat::Open(game);
    Chat::Post(game, "61", Chat::Now(), "RequestingHeartType:0/5/");
    game.Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
    game.Advance(1);
  });
  Play(cloud.On("tablet", tablet), [&](Game& game) {
    Chat::Open(game);
    game.Until("he has his coins there", [&] { return Chat::Coins(game) == Social::kCoins; });
    game.Cloud().FailNext("Do");
    help(game);
    EXPECT_EQ(Chat::Coins(game), Social::kCoins);
  });
  Play(cloud.On("phone", phone), [&](Game& game) {
    Chat::Open(game);
    help(game);
    EXPECT_EQ(Chat::Coins(game), Social::kCoins + 5);
    game.Advance(10);
  });
  Play(cloud.On("tablet", tablet), [](Game& game) {
    Social::Arrive(game);
    game.Advance(15);
    EXPECT_EQ(Chat::Coins(game), Social::kCoins + 5);
  });
}

TEST(TeamChat, AHelpThatNeverArrivedPaysNothingThoughOthersHaveFilledTheRequest) {
  const DataFolder data = Social::Member();
  Social::Enter({.data = data}, [](Game& game) {
    Chat::Found(game);
    Chat::Open(game);
    Chat::Post(game, "61", Chat::Now(), "RequestingHeartType:0/5/");
    game.Cloud().FailNext("Do");
    game.Find("help")->Get<Button>()->Click();
    game.Advance(1);
    Village::Operator().At(Chat::PathOf("61")).Delete().Then(Forever(), [](CloudResult) {});
    game.Advance(1);
  });
  Social::Enter({.data = data}, [](Game& game) {
    game.Advance(3);
    EXPECT_EQ(Chat::Coins(game), Social::kCoins);
  });
}

TEST(TeamChat, WhoHelpsOnTwoDaysAndTwoDevicesIsPaidForBoth) {
  const SharedCloud cloud;
  const DataFolder phone = Social::Member(), tablet = Social::Member().Coins(0).With("IsCloudCopyUnread", 1);
  const auto help = [](Game& game) { game.Find("help")->Get<Button>()->Click(); };
  Play(cloud.On("phone", phone), [](Game& game) {
    Chat::Found(game);
    Chat::Open(game);
    Chat::Post(game, "61", Chat::Now(), "RequestingHeartType:0/5/");
    game.Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
    game.Advance(1);
  });
  Play(cloud.On("tablet", tablet), [&](Game& game) {
    Chat::Open(game);
    game.Until("he has his coins there", [&] { return Chat::Coins(game) == Social::kCoins; });
    game.Advance(5);
    game.Cloud().SetDelay(3);
    help(game);
    game.Until("the help", [&] { return Chat::LivesOf(game, "61").IsFound(); });
    game.Kill();
  });
  Play(cloud.On("phone", phone), [&](Game& game) {
    game.SetUtc(Clock::Utc().AddDays(1));
    Chat::Open(game);
    help(game);
    game.Advance(10);
    EXPECT_EQ(Chat::Coins(game), Social::kCoins + 5);
  });
  Play(cloud.On("tablet", tablet), [](Game& game) {
    game.SetUtc(Clock::Utc().AddDays(1));
    Social::Arrive(game);
    game.Until("both days", [&] { return Chat::Coins(game) == Social::kCoins + 10; }, 40);
    game.Advance(5);
    EXPECT_EQ(Chat::Coins(game), Social::kCoins + 10);
  });
}

TEST(TeamChat, AHelpThatIsUnderWayWhenTheGameRestartsIsPaidOnce) {
  Social::Enter({.data = Social::Member()}, [](Game& game) {
    Chat::Found(game);
    Chat::Open(game);
    Chat::Post(game, "61", Chat::Now(), "RequestingHeartType:0/5/");
    game.Find("help")->Get<Button>()->Click();
    for (int look = 0; look < 2; ++look) TeamChatActions::PayInterruptedClaims();
    game.Advance(1);
    EXPECT_EQ(Chat::Coins(game), Social::kCoins + 5);
  });
}

}  // namespace
