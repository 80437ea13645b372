#include <unistd.h>

#include <fstream>
#include <list>

#include "engine/device/System.h"
#include "engine/input/Keyboard.h"
#include "engine/ui/Button.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Terms.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/deeds/TeamDeeds.h"
#include "game/liveops/framework/starters/EventsStarterController.h"
#include "game/ports/ServerClockPort.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/social/chat/ChatHandler.h"
#include "game/social/chat/CurrentTeamChatListener.h"
#include "game/social/chat/Team_Chat_Operations.h"
#include "game/social/chat/rows/TeamChatActions.h"
#include "game/social/chat/screen/ChatTeamPanel.h"
#include "game/social/chat/screen/TeamChatMessageUIHandler.h"
#include "game/social/chat/screen/ViewTeamButtonController.h"
#include "game/social/community/LBPopupManager.h"
#include "game/social/lives/LifeReqSendGetFunctionality.h"
#include "game/social/teams/AboutJoinTeamPopup.h"
#include "tests/game/social/chat/Chat.h"
#include "tests/game/social/teams/Teams.h"
#include "tests/support/ChildProcess.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::MatchesRegex;

namespace {

std::vector<std::string> ListedTexts() {
  std::vector<std::string> texts;
  for (const MessagePtr& message : TeamChatMessageUIHandler::Instance->chatMessageDatas)
    texts.push_back(message->Message);
  return texts;
}

Document LivesOf(Game& game, std::string_view id) {
  return game.Cloud().Peek(Concat("FBLeaderBoardNew/LeaderBoard/LBLivesData/", id));
}

TEST(TeamChat, WhatOneGameSendsAnotherShowsUnchanged) {
  const SharedCloud cloud;
  Play(cloud.On("poppy", Social::Member()), [](Game& game) {
    Chat::Found(game);
    Chat::Open(game);
    for (const auto& [typed, said] : {std::pair("", "Please write a message!"),
                                      {"   ", "Some of these characters can't be used!"},
                                      {"hi \U0001F600!", "Some of these characters can't be used!"}}) {
      const std::string toast = said;
      Chat::Write(game, typed);
      game.UntilShows(toast);
      game.Until("the toast's end", [&] { return !game.Shows(toast); });
    }
    EXPECT_EQ(game.Find("input")->Get<InputField>()->GetText(), "hi !");
    EXPECT_THAT(Chat::Stored(game, "57"), IsEmpty());

    Chat::Write(game, "  a:b ChatType :)  ");
    game.Advance(1);
    game.Tap("write");
    game.Advance(0.3);
    game.Type(":)\n");
    game.Advance(1);
    game.Tap("stickers");
    game.Tap("sticker5");
    game.Tap("sendSticker");
    game.Advance(1);
    EXPECT_THAT(Chat::Stored(game, "57"), ElementsAre("ChatType:a:b ChatType :)", "ChatType::)", "EmojiType:5"));
    EXPECT_TRUE(game.Find("ownSticker"));
  });
  Play(cloud.On("ben", Social::Member("62", "Ben")), [](Game& game) {
    Chat::Open(game);
    EXPECT_THAT(game.Texts(), testing::IsSupersetOf({"a:b ChatType :)", ":)", "Poppy"}));
    EXPECT_TRUE(game.Find("sticker"));
  });
}

TEST(TeamChat, TheDevicesKeyboardSendsWhatWasDoneAndNothingElse) {
  Chat::Enter([](Game& game) {
    Keyboard::SetSupported(true);
    for (const Keyboard::Status ending : {Keyboard::Status::Cancelled, Keyboard::Status::Done}) {
      game.Tap("write");
      ASSERT_TRUE(Keyboard::IsVisible());
      Keyboard::Current()->SetText(EnumName(ending));
      Keyboard::Current()->Close(ending);
      game.Advance(1.1);
    }
    EXPECT_THAT(Chat::Stored(game, "57"), ElementsAre("ChatType:Done"));
  });
}

TEST(TeamChat, WhatIsLeftOfATextWithAnEmojiIsSentByTheNextEnter) {
  Chat::Enter([](Game& game) {
    game.Tap("write");
    game.Type("Well done \U0001F600\n");
    game.Advance(0.5);
    EXPECT_THAT(Chat::Stored(game, "57"), IsEmpty());
    game.Type("\n");
    game.Advance(1);
    EXPECT_THAT(Chat::Stored(game, "57"), ElementsAre("ChatType:Well done"));

    Keyboard::SetSupported(true);
    game.Tap("write");
    Keyboard::Current()->SetText("Bravo \U0001F600");
    Keyboard::Current()->Close(Keyboard::Status::Done);
    game.Advance(0.5);
    ASSERT_TRUE(Keyboard::IsVisible());
    EXPECT_EQ(Keyboard::Current()->GetText(), "Bravo ");
    Keyboard::Current()->Close(Keyboard::Status::Done);
    game.Advance(1);
    EXPECT_THAT(Chat::Stored(game, "57"), ElementsAre("ChatType:Well done", "ChatType:Bravo"));
  });
}

TEST(TeamChat, MessagesOfOneSecondAndOfStrangersAllFindTheirPlace) {
  Chat::Enter([](Game& game) {
    const int64_t now = Chat::Now();
    Chat::Post(game, "61", now, "ChatType:first");
    Chat::Post(game, "62", now, "ChatType:second");
    Chat::Post(game, "62", now, "ChatType:changed");
    Chat::AddPlayer(game, "64", "Dora", "");
    Chat::Plant(game, Chat::PathOf("64"), {{Concat(now - 90), "ChatType:early"}});
    Chat::Post(game, "63", now + 5, "StartNewTeamType:x");
    EXPECT_THAT(ListedTexts(), ElementsAre("Cleo has started a new Team", "early", "first", "changed"));
    EXPECT_TRUE(game.Shows("Dora"));

    // One goes as another comes, and one is hidden: the counts say nothing.
    Village::Operator().At(Chat::PathOf("61")).Set({{Concat(now + 1), "ChatType:later"}, {"1", "Typing:x"}});
    game.Advance(0.5);
    EXPECT_THAT(ListedTexts(), ElementsAre("Cleo has started a new Team", "early", "changed", "later"));
    EXPECT_FALSE(game.Shows("first"));

    const auto height = [&] { return game.Find("messages")->Get<List>()->CellAt(3)->Get<Rect>()->Size().y; };
    const float oneLine = height();
    Chat::Post(game, "61", now + 1, "ChatType:later\nand longer");
    EXPECT_GT(height(), oneLine + 30);
  });
}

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
    EXPECT_THAT(Chat::ValuesOf(LivesOf(game, "61")), ElementsAre("57:Poppy"));
    EXPECT_EQ(game.Cloud().Peek(Chat::kTeamPath)["Help"].Int(), 1);
    EXPECT_EQ(game.Cloud().Peek(Village::PathOf("57"))["Help"].Int(), 1);

    const int64_t yesterday = GameUtilities::Now().AddDays(-1).Ticks();
    Chat::Post(game, "61", asked, Concat("RequestingHeartType:4/5/{1_57:", yesterday, "},{2_a:1},{3_b:1},{4_c:1},"));
    game.Tap("help");
    game.Advance(0.5);
    EXPECT_THAT(Chat::Stored(game, "61"), IsEmpty());
    EXPECT_EQ(Chat::Rows(game), 0);
    EXPECT_EQ(LivesOf(game, "61").GetFields().size(), 2u);
  });
}

TEST(TeamChat, WhatTheServerDoesNotTakeCostsNothing) {
  Chat::Enter([](Game& game) {
    game.Cloud().GoOffline();
    Chat::Write(game, "hello");
    game.UntilShows(Terms::Get("cloud.away"));
    EXPECT_EQ(game.Find("input")->Get<InputField>()->GetText(), "hello") << "it shows again by itself";
    game.Tap("cancel");
    game.Tap("ask");
    game.Advance(1);
    EXPECT_TRUE(game.Find("ask"));
    EXPECT_FALSE(game.Prefs().Has(ChatTeamPanel::kAskTimeKey));
    game.Cloud().GoOnline();
    game.Tap("write");
    game.Advance(0.3);
    game.Tap("send");
    game.Advance(0.5);
    game.Tap("ask");
    game.Advance(0.5);
    EXPECT_FALSE(game.Find("ask"));
    EXPECT_THAT(Chat::Stored(game, "57"), ElementsAre("ChatType:hello", "RequestingHeartType:0/5/"));
  });
}

TEST(TeamChat, ASlowAnswerTakesNeitherASecondPressNorWhatIsTypedMeanwhile) {
  Chat::Enter([](Game& game) {
    game.Cloud().SetDelay(2);
    Chat::Write(game, "one");
    Chat::Write(game, "one two");
    game.Advance(5);
    EXPECT_THAT(Chat::Stored(game, "57"), ElementsAre("ChatType:one"));
    game.Tap("write");
    game.Advance(0.3);
    EXPECT_EQ(game.Find("input")->Get<InputField>()->GetText(), " two");
  });
}

TEST(TeamChat, TwoMessagesOfOneSecondBothStay) {
  Chat::Enter([](Game& game) {
    for (const char* const text : {"one", "two", "three"}) {
      ChatTeamPanel::THIS->SendMessageBtnClick(text);
      game.Advance(0.15);
    }
    EXPECT_THAT(Chat::Stored(game, "57"), ElementsAre("ChatType:one", "ChatType:two", "ChatType:three"));
  });
}

TEST(TeamChat, ATextWhoseAnswerWasLostStandsOnceWhenItIsSentAgain) {
  Chat::Enter([](Game& game) {
    game.Cloud().FailNext("Do");
    const int64_t second = Chat::Now();
    ChatTeamPanel::THIS->SendMessageBtnClick("hello");
    game.Advance(0.5);
    // By a later try, which was as unlucky.
    Chat::Plant(game, Chat::PathOf("57"), {{Concat(second), "ChatType:other"}, {Concat(second + 9), "ChatType:hello"}});
    game.Advance(2);
    for (int earlier = 0; earlier < 2; ++earlier) {
      ChatTeamPanel::THIS->SendMessageBtnClick("hello");
      game.Advance(0.5);
      EXPECT_EQ(Chat::Stored(game, "57").size(), size_t(2 + earlier)) << "the same words may be said again";
    }
  });
}

TEST(TeamChat, AFloodOfMessagesHoldsUpNobody) {
  Chat::Enter([](Game& game) {
    Fields flood;
    for (int i = 0; i < 7000; ++i) flood[Concat(Chat::Now() - 10'000 + i)] = "ChatType:a";
    Chat::Plant(game, Chat::PathOf("62"), flood);
    const std::clock_t began = std::clock();
    game.Advance(1);
    EXPECT_LT(double(std::clock() - began) / CLOCKS_PER_SEC, 2);
    ChatTeamPanel::THIS->SendMessageBtnClick("hello");
    game.UntilShows("hello");
  });
}

TEST(TeamChat, WhoHasSaidMuchCanSayMore) {
  Chat::Enter([](Game& game) {
    Fields said = {{"1", "StartNewTeamType:x"}};
    for (int i = 0; i < 400; ++i) said[Concat(Chat::Now() - 10'000 + i)] = "ChatType:a";
    Chat::Plant(game, Chat::PathOf("57"), said);
    game.Advance(1);
    Chat::Write(game, "hello");
    EXPECT_EQ(Chat::Stored(game, "57").size(), 101u);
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

TEST(TeamChat, AfterARemovalTheNextRowHearsNoSecondTap) {
  const auto body = [](Game& game) {
    for (const char* const id : {"64", "65"}) {
      Chat::AddPlayer(game, id, id, "");
      Chat::Post(game, id, Chat::Now() - 60, "RequestToJoinTeamType:x");
    }
    game.Advance(1);
    game.Tap("decline");
    game.UntilPopup("ConfirmationPopUp");
    game.Advance(0.5);
    const Vec2 yes = game.PointOf("ConfirmationPopUp/yes");
    for (int tap = 0; tap < 2; ++tap) game.TapAt(yes);
    game.Advance(1);
    EXPECT_EQ(Chat::Rows(game), 1);
  };
  Chat::Enter(body, "57", "Private");
}

TEST(TeamChat, ARecordWithAnOldTimeIsNoDeletedOne) {
  Chat::Enter([](Game& game) {
    const auto write = [&](const Fields& fields) {
      Village::Operator().At(Village::PathOf("57")).Update(fields);
      game.Advance(1);
    };
    write(UserManager::Stamped({{"Slogan", "here"}}));
    write({{"Request", FieldValue::Increment(1)}, {"LastUpdateTime", Chat::Now() - 120}});
    EXPECT_EQ(CurrentUser::User()->ID, "57");
    EXPECT_EQ(CurrentUser::User()->Request, 1);
    EXPECT_TRUE(game.Find("write"));

    game.Cloud().Other("62").At(Village::PathOf("62")).Update(UserManager::Stamped({{"Slogan", "bye"}}));
    game.Advance(1);
    Village::Operator().At(Village::PathOf("62")).Delete();
    game.Advance(1);
    EXPECT_FALSE(AllUsers::GetUserDetail("62"));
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
    EXPECT_EQ(LivesOf(game, "57").GetFields().size(), 5u);
    EXPECT_THAT(Chat::Stored(game, "57"), IsEmpty());
    EXPECT_THAT(ListedTexts(), testing::AllOf(testing::SizeIs(kGames), testing::Each(HasSubstr("from "))));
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

TEST(TeamChat, WhoIsTakenInOrRemovedHearsOfItAtHome) {
  Social::Enter({.data = Social::Member()}, [](Game& game) {
    Social::PutIntoTeam(game);
    EXPECT_TRUE(game.Shows(Terms::Get("You Joined the Team")));
    Village::Operator().At(Village::PathOf("57")).Update(UserManager::Stamped({{"TeamID", ""}}));
    game.UntilShows(Terms::Get("Please refresh, You are not a member of this team"), 3);
  });
}

TEST(TeamChat, WhoIsTakenInWhileAwayHearsOfItWhenHeComesBack) {
  const SharedCloud cloud;
  const DataFolder asker = Social::Member();
  Play(cloud.On("a", asker), [](Game& game) {
    Social::Arrive(game);
    Chat::Found(game, "61", "Private");
    Chat::AddPlayer(game, "57", "Poppy", "");
    game.Until("the team", [] { return AllTeams::GetTeamDetail(Chat::kTeam) != nullptr; });
    AboutJoinTeamPopup::OpenForJoining(AllTeams::GetTeamDetail(Chat::kTeam));
    game.Tap("join");
    game.UntilShows(Terms::Get("teams.requested"));
    game.Advance(1);
  });
  Play(cloud.On("b", Social::Member("61", "Ann")), [](Game& game) {
    Social::Arrive(game);
    Village::Operator().At(Village::PathOf("57")).Update(UserManager::Stamped({{"TeamID", Chat::kTeam}}));
    game.Advance(1);
  });
  Play(cloud.On("a", asker), [](Game& game) {
    game.UntilShows("Play");
    game.Tap("start");
    game.UntilShows(Terms::Get("You Joined the Team"));
  });
}

TEST(TeamChat, WhatIsSaidMarksTheTeamsButtonUntilHeLooks) {
  Chat::Enter([](Game& game) {
    const auto close = [&] {
      game.Back();
      game.Advance(1);
    };
    Chat::Post(game, "61", Chat::Now(), "ChatType:seen");
    close();
    EXPECT_FALSE(game.Find("team/requests"));
    Chat::Post(game, "61", Chat::Now(), "ChatType:Hello!");
    Chat::Post(game, "62", Chat::Now(), "RequestingHeartType:0/5/{},");
    Chat::Post(game, "63", Chat::Now(), "LeaveType:Cleo has left this Team");
    EXPECT_EQ(game.Text("team/requests/amount"), "2");
    Social::OpenCommunity(game);
    close();
    EXPECT_FALSE(game.Find("team/requests"));
  });
}

TEST(TeamChat, WhoIsRemovedLosesTheChatAndGetsItBackOnHisReturn) {
  Chat::Enter([](Game& game) {
    const auto moveTo = [&](const char* team) {
      Village::Operator().At(Village::PathOf("57")).Update(UserManager::Stamped({{"TeamID", team}}));
      game.Advance(1);
    };
    Chat::Post(game, "61", Chat::Now(), "ChatType:before");
    moveTo("");
    EXPECT_TRUE(game.Shows(Terms::Get("Please refresh, You are not a member of this team")));
    EXPECT_FALSE(game.Shows("before"));
    EXPECT_FALSE(CurrentTeamChatListener::IsTeamChatListnerActive());

    Chat::Post(game, "61", Chat::Now(), "ChatType:meanwhile");
    moveTo(Chat::kTeam);
    game.Tap("chatTab");
    Chat::UntilLoaded(game);
    EXPECT_THAT(game.Texts(), testing::IsSupersetOf({"before", "meanwhile"}));

    game.SetOnline(false);
    game.Tap("write");
    game.UntilShows(Terms::Get("Please Check Your Internet Connection!"));
    EXPECT_FALSE(game.Find("input"));
  });
}

TEST(TeamChat, WhoIsRemovedWhileHeWritesIsToldSoAndKeepsHisText) {
  Chat::Enter([](Game& game) {
    game.Tap("write");
    game.Type("Good morning");
    game.Cloud().Other("61").DoNow(TeamDeeds::Remove("57"));
    game.Type("\n");
    for (int look = 0; look < 50; ++look, game.Advance(0.1))
      EXPECT_FALSE(game.Shows(Terms::Get("Something Went Wrong! Please Try Again Later!")));
    Village::Operator().At(Village::PathOf("57")).Update(UserManager::Stamped({{"TeamID", Chat::kTeam}}));
    game.Advance(1);
    game.Tap("chatTab");
    Chat::UntilLoaded(game);
    game.Tap("write");
    game.Advance(1);
    EXPECT_EQ(game.Find("input")->Get<InputField>()->GetText(), "Good morning");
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
    EXPECT_EQ(game.Text("restTime"), "3h 59m");
    EXPECT_THAT(Chat::Stored(game, "57"), ElementsAre("RequestingHeartType:0/5/"));
    EXPECT_GT(game.Cloud().Peek(Village::PathOf("57"))["TeamLifeTime"].AsInteger(), 0);

    game.SetUtc(Clock::Utc().AddSeconds(4 * 3600 - 10));
    game.Advance(2);
    EXPECT_FALSE(game.Find("ask"));
    game.Advance(9);
    game.Tap("ask");
    game.Advance(1);
    EXPECT_THAT(Chat::Stored(game, "57"), ElementsAre("RequestingHeartType:0/5/"));
    EXPECT_EQ(Chat::Rows(game), 1) << "nobody begs through a whole screen";
  });
}

TEST(TeamChat, WhoHasChangedTeamsAsksTheNewOneWithinTheHour) {
  Play({.data = Social::Member()}, [](Game& game) {
    Teams::Plant(game, "7", {{"61"}, {"57", 25}});
    Teams::Plant(game, "8", {{"62"}});
    Chat::Open(game);
    game.Tap("ask");
    game.Advance(2);
    EXPECT_EQ(game.Text("restTime"), "3h 59m");
    LBPopupManager::THIS->LeaveTeam(AllTeams::GetTeamDetail("8"));
    game.Advance(3);
    EXPECT_THAT(game.Text("restTime"), testing::StartsWith("49:"));
    game.SetUtc(Clock::Utc().AddMinutes(50));
    game.Advance(2);
    game.Tap("ask");
    game.Advance(2);
    EXPECT_EQ(game.Text("restTime"), "3h 59m");
  });
}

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

TEST(TeamChat, ANewLeaderSeesWaitingRequestsAndAcceptingListsTheMember) {
  const auto body = [](Game& game) {
    Chat::AddPlayer(game, "64", "Dora", "");
    Chat::Post(game, "64", Chat::Now() - 60, "RequestToJoinTeamType:x");
    Chat::Post(game, "61", Chat::Now(), "ChatType:over to you");
    EXPECT_EQ(Chat::Rows(game), 1);
    Village::Operator().At(Chat::kTeamPath).Update({{"Leader", "57"}});
    game.UntilShows(Terms::Get("teams.leadsNow"));
    game.UntilShows("Dora wants to join the team");
    game.Cloud().Other("64").At(Village::PathOf("64")).Update({{"ReachLevel", 33}});
    game.Tap("accept");
    game.UntilShows("Dora has joined the team");
    const Document team = game.Cloud().Peek(Chat::kTeamPath);
    EXPECT_EQ(std::tuple(team["TeamUserIDs"].Text(), team["Member"].Int(), team["TeamScore"].Int()),
              std::tuple("57,61,62,63,64", 5, 25 + 3 * 20 + 33));
    EXPECT_EQ(game.Cloud().Peek(Village::PathOf("64"))["TeamID"].Text(), Chat::kTeam);
    EXPECT_THAT(Chat::Stored(game, "64"), ElementsAre("JoinedTeamType:Dora has joined the Team"));
  };
  Chat::Enter(body, "61", "Private");
}

TEST(TeamChat, ARequestToJoinIsRefusedForAFullTeamOrATakenPlayer) {
  const auto body = [](Game& game) {
    Chat::AddPlayer(game, "64", "Dora", Village::kTeam);
    Chat::Post(game, "64", Chat::Now(), "RequestToJoinTeamType:x");
    game.Tap("accept");
    game.UntilShows("This player has joined another team!");

    std::string thirty = "57";
    for (int id = 100; id < 129; ++id) thirty += Concat(",", id);
    Village::Operator().At(Chat::kTeamPath).Update({{"TeamUserIDs", thirty}, {"Member", 30}});
    game.Tap("accept");
    game.UntilShows("Team is full!");
    game.Tap("decline");
    game.Tap("ConfirmationPopUp/yes");
    game.Advance(0.5);
    EXPECT_THAT(Chat::Stored(game, "64"), IsEmpty());
    EXPECT_EQ(Chat::Rows(game), 0);
  };
  Chat::Enter(body, "57", "Private");
}

TEST(TeamChat, ClearingKeepsRequestsGiftsAndTheFirstNotice) {
  const auto body = [](Game& game) {
    Chat::Plant(game, Chat::PathOf("61"),
                {{"1", "StartNewTeamType:x"},
                 {"2", "ChatType:a"},
                 {"3", "RequestingHeartType:0/5/"},
                 {"4", "Odd:b"},
                 {"5", "CookPassType:Coin/1/61"},
                 {"6", "LeaveType:x"},
                 {"7", "EmojiType:1"}});
    Chat::Write(game, "mine");
    game.Tap("ownText/balloon");
    game.Tap("delete");
    game.Tap("ConfirmationPopUp/no");
    EXPECT_EQ(Chat::Stored(game, "57").size(), 1u);
    game.Tap("delete");
    game.Tap("ConfirmationPopUp/yes");
    game.Advance(0.5);
    EXPECT_THAT(Chat::Stored(game, "57"), IsEmpty());

    LBPopupManager::THIS->WhichPopupOn(SelectPopup::ClearChatPopup, false);
    game.TapText("Keep");
    game.Advance(1);
    EXPECT_FALSE(game.IsPopupOpen("ClearChatPopup"));
    EXPECT_EQ(Chat::Rows(game), 7);
    LBPopupManager::THIS->WhichPopupOn(SelectPopup::ClearChatPopup, false);
    game.TapText("Delete");
    game.UntilShows("Chat history has been deleted");
    Chat::UntilLoaded(game);
    EXPECT_THAT(ListedTexts(), ElementsAre("Ann has started a new Team", "0/5/", "Coin/1/61"));
  };
  Chat::Enter(body, "57");
}

TEST(TeamChat, NobodyCanSpoilAnothersScreen) {
  Chat::Enter([](Game& game) {
    const std::string name = "@<size=900><b>X</b>";
    Chat::AddPlayer(game, "64", name);
    const std::pair<int64_t, FieldValue> kOddities[] = {{1, Concat("ChatType:", std::string(10'000, 'W'))},
                                                        {2, Concat("ChatType:a", std::string(400, '\n'), "b")},
                                                        {3, Fields{{"no", "text"}}},
                                                        {4, "RequestingHeartType:x/0/{"},
                                                        {5, "CookPassType:Coin/-9000/64"},
                                                        {INT64_MIN, "EmojiType:999"},
                                                        {Chat::Now(), "JoinedTeamType:x"},
                                                        {INT64_MAX, "ChatType:<color=red>@Lives</color>"}};
    Fields entries;
    for (const auto& [time, value] : kOddities) entries[Concat(time)] = value;
    Village::Operator().At(Chat::PathOf("64")).Merge(entries);
    game.Advance(0.5);
    EXPECT_EQ(Chat::Rows(game), 6);
    EXPECT_TRUE(game.Shows(name + " has joined the team"));
    EXPECT_TRUE(game.Shows("<color=red>@Lives</color>"));
    game.Tap("claim");
    game.Advance(0.5);
    EXPECT_EQ(Chat::Coins(game), Social::kCoins);
    Scroll& scroll = game.Find("messages")->Get<List>()->GetScroll();
    EXPECT_LT(scroll.Range().y, 2200);
    scroll.SetVertical(1);
    game.Advance(0.5);
    EXPECT_TRUE(game.Find("sticker"));
  });
}

TEST(TeamChat, ALongChatOpensAtItsEndAndOffersTheWayBack) {
  Play({.data = Social::Member()}, [](Game& game) {
    Chat::Found(game);
    Fields lines;
    for (int line = 1; line <= 300; ++line) lines[Concat(1000 + line)] = Concat("ChatType:line ", line, ".");
    Chat::Plant(game, Chat::PathOf("61"), lines);
    Chat::Open(game);
    game.Advance(1.5);
    EXPECT_TRUE(game.Shows("line 300."));
    Scroll& scroll = game.Find("messages")->Get<List>()->GetScroll();
    EXPECT_LT(scroll.Content()->Object().Children().size(), 10u);

    scroll.SetVertical(1);
    TeamChatMessageUIHandler::Instance->OnPanelOpen();
    game.Advance(0.5);
    EXPECT_TRUE(game.Shows("line 1."));
    game.Tap("toBottom");
    game.Advance(0.5);
    EXPECT_TRUE(game.Shows("line 300."));
    scroll.SetVertical(0.5f);
    game.Advance(4.1);
    EXPECT_FALSE(game.Find("toBottom"));
  });
}

TEST(TeamChat, WhoHasScrolledUpKeepsWhatHeReadsAndIsToldOfTheRest) {
  Play({.data = Social::Member()}, [](Game& game) {
    Chat::Found(game);
    Fields lines;
    for (int line = 1; line <= 320; ++line) lines[Concat(1000 + line)] = Concat("ChatType:line ", line, ".");
    lines["1310"] = "RequestingHeartType:0/5/";
    Chat::Plant(game, Chat::PathOf("61"), lines);
    Chat::Open(game);
    game.Advance(1.5);
    game.Find("messages")->Get<List>()->ShowItem(Chat::Rows(game) - 11);
    game.Advance(0.3);
    ASSERT_TRUE(game.Find("help"));
    const auto place = [&] { return game.Find("help")->Get<Rect>()->ScreenBox().Center().y; };
    const float before = place();
    // The oldest lines give way to each.
    for (int line = 0; line < 3; ++line) Chat::Post(game, "62", Chat::Now() + line, "ChatType:hello");
    Village::Operator().At(Chat::PathOf("61")).Update({{"1310", "RequestingHeartType:1/5/{1_62:1},"}});
    game.Advance(5);
    EXPECT_NEAR(place(), before, 0.5f);
    EXPECT_EQ(game.Text("toBottom/badge/amount"), "3");

    // What he says himself takes him there.
    Chat::Write(game, "coming!");
    EXPECT_TRUE(game.Shows("coming!"));
    EXPECT_FALSE(game.Find("toBottom"));

    game.Find("messages")->Get<Scroll>()->SetVertical(1);
    game.Advance(0.5);
    game.Back();
    game.Advance(1);
    Social::OpenCommunity(game);
    EXPECT_TRUE(game.Shows("coming!"));
  });
}

TEST(TeamChat, WhatWasSaidInOneSecondStandsInOneOrderOnAllPhones) {
  Chat::Enter([](Game& game) {
    const int64_t second = Chat::Now() - 5;
    for (const char* const sender : {"63", "61", "62"}) Chat::Post(game, sender, second, Concat("ChatType:", sender));
    std::vector<std::string> order;
    for (const MessagePtr& message : TeamChatMessageUIHandler::Instance->chatMessageDatas)
      order.push_back(message->UserID);
    EXPECT_THAT(order, ElementsAre("61", "62", "63"));
  });
}

TEST(TeamChat, AgesAreToldInTheirLargestUnitHoweverTheDevicesClockStands) {
  Play({.data = Social::Member()}, [](Game& game) {
    game.Cloud().SetServerAhead(-5 * 3600);
    Chat::Found(game);
    Chat::Open(game);
    const DateTime now = ServerClockPort::Get().CloudTime();
    ASSERT_GT(GameUtilities::Now(), now.AddHours(4));
    for (const auto& [seconds, text] : {std::pair(59, "just now"),
                                        {90, "1 min ago"},
                                        {3900, "1 hour ago"},
                                        {51 * 3600, "2 days ago"},
                                        {-3605, "just now"}}) {
      EXPECT_EQ(MainMessage::GetPassedTime(now.AddSeconds(-seconds)), text);
    }
  });
}

TEST(TeamChat, TheViewTeamButtonShowsOneAtATimeForTwoSeconds) {
  Chat::Enter([](Game& game) {
    GameObject& place = *game.Find("messages");
    const size_t before = place.Children().size();
    for (int round = 0; round < 2; ++round) {
      ViewTeamButtonController::instance->ViewTeamClick(AllTeams::GetTeamDetail(Village::kTeam), place);
      game.Advance(1);
      ViewTeamButtonController::instance->ViewTeamClick(AllTeams::GetTeamDetail(Chat::kTeam), place);
      EXPECT_EQ(place.Children().size(), before + 1);
      game.Advance(1.1);
      EXPECT_EQ(place.Children().size(), before);
    }
    ViewTeamButtonController::instance->ViewTeamClick(AllTeams::GetTeamDetail(Village::kTeam), place);
    game.Tap("viewTeamButton");
    game.UntilPopup("AboutJoinTeamPopup");
    game.UntilShows(AllTeams::GetTeamDetail(Village::kTeam)->TeamName);
  });
}

TEST(TeamChat, ASeededTeamHasJustBeenTalking) {
  // Also for one who needs three days until teams unlock.
  DataFolder data = SignedIn(Player().Level(5));
  Play({.data = data}, Social::Arrive);
  data.With("Level", Social::kLevel);
  Play({.data = data, .after = 3 * 86400}, [](Game& game) {
    Social::Arrive(game);
    Social::PutIntoTeam(game);
    Social::OpenCommunity(game);
    Chat::UntilLoaded(game);
    const MessageList& messages = TeamChatMessageUIHandler::Instance->chatMessageDatas;
    ASSERT_GT(messages.size(), 15u);
    EXPECT_EQ(messages.front()->Kind(), MessageType::StartNewTeamType);
    EXPECT_EQ(std::ranges::count(messages, "RequestingHeartType", &MessageTypesClass::Messagetype), 2);
    EXPECT_THAT(Chat::Now() - messages.back()->Messagetime, testing::AllOf(testing::Gt(0), testing::Lt(3600)));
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
    game.Until("the help", [&] { return LivesOf(game, "61").IsFound(); });
    game.Kill();
  });
  for (int start = 0; start < 2; ++start) {
    Play(cloud.On("poppy", data), [](Game& game) {
      Social::Arrive(game);
      EXPECT_THAT(Chat::Stored(game, "61"), ElementsAre(HasSubstr(":1/5/")));
      EXPECT_THAT(Chat::ValuesOf(LivesOf(game, "61")), ElementsAre("57:Poppy"));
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
    for (int press = 0; press < 2; ++press) {
      TeamChatActions::Help(request);
      game.Advance(0.5);
      EXPECT_EQ(Chat::Coins(game), Social::kCoins + 5);
    }
  });
}

TEST(TeamChat, AHelpThatIsUnderWayWhenTheGameRestartsIsPaidOnce) {
  Social::Enter({.data = Social::Member()}, [](Game& game) {
    Chat::Found(game);
    Chat::Open(game);
    Chat::Post(game, "61", Chat::Now(), "RequestingHeartType:0/5/");
    game.Find("help")->Get<Button>()->Click();
    for (int look = 0; look < 2; ++look) TeamChatActions::PayWhatWasCutOff();
    game.Advance(1);
    EXPECT_EQ(Chat::Coins(game), Social::kCoins + 5);
  });
}

TEST(TeamChat, AVandalsRecordAndNumbersSpoilNeitherScreenNorWallet) {
  const auto body = [](Game& game) {
    Social::AddVandal(game, "64", Chat::kTeam);
    int64_t time = Chat::Now();
    for (const char* const value :
         {"LeaveType:x", "RequestingHeartType:0/2147483647/", "CookPassType:Coin/2147483647/64"})
      Chat::Post(game, "64", ++time, value);
    Social::ExpectUnspoilt(game);
    game.Tap("claim");
    game.Advance(0.5);
    EXPECT_EQ(Chat::Coins(game), Social::kCoins + 9999);
    Chat::Post(game, "64", ++time, Concat("ChatType:", std::string(10'000, 'W')));
    Chat::Post(game, "64", ++time, "RequestToJoinTeamType:x");
    Social::ExpectUnspoilt(game);
  };
  Chat::Enter(body, "57", "Private");
}

TEST(TeamChat, AWrongClockBarsWritingStickersAskingAndHelping) {
  Play({.data = Social::Member()}, [](Game& game) {
    Chat::Found(game);
    Chat::Open(game);
    Chat::Post(game, "61", Chat::Now(), "RequestingHeartType:0/5/");
    Clock::SetUtc(Clock::Utc().AddDays(2));
    const std::string toast = Terms::Get("Please Check Your Device DateTime!");
    for (const char* const button : {"write", "stickers", "ask", "help"}) {
      game.Tap(button);
      game.UntilShows(toast);
      game.Until("the toast's end", [&] { return !game.Shows(toast); });
      game.Advance(0.5);
    }
    EXPECT_FALSE(game.Find("input") || game.IsPopupOpen("ChooseStickerPopup"));
    EXPECT_THAT(Chat::Stored(game, "57"), IsEmpty());
    EXPECT_THAT(Chat::Stored(game, "61"), ElementsAre("RequestingHeartType:0/5/"));
  });
}

TEST(TeamChat, PullingPastTheTopIsToldOnceAndSoIsTheReturn) {
  struct Receiver final : Component, IScrollPositionMessagesReceiver {
    void OnScrollStartPassed() override { heard += "top "; }
    void OnScrollNormalPositionAchieved() override { heard += "normal "; }
    std::string heard;
  };
  Chat::Enter([](Game& game) {
    Chat::Post(game, "61", Chat::Now(), "ChatType:hello");
    GameObject& holder = TeamChatMessageUIHandler::Instance->Object();
    TeamChatMessageUIHandler::Instance->Remove();
    const Receiver& receiver = holder.Add<Receiver>();
    const Vec2 from = game.PointOf("messages");
    game.Drag(from + Vec2(0, 300), from - Vec2(0, 500), 0.6f);
    game.Drag(from - Vec2(0, 300), from + Vec2(0, 500), 0.6f);
    game.Advance(1.5);
    EXPECT_EQ(receiver.heard, "top normal ");
  });
}

TEST(TeamChat, DeletingAllChatsTakesEveryRoot) {
  Chat::Enter([](Game& game) {
    const std::string root = Concat("FBLeaderBoardNew/LeaderBoard/LBChat/", Chat::kTeam);
    Chat::Plant(game, root, {{"made", 1}});
    System::SetInEditor(true);
    Team_Chat_Operations::DeleteAllChat();
    EXPECT_TRUE(APIHandler::THIS->isUpdateTeams);
    game.Advance(0.5);
    EXPECT_FALSE(APIHandler::THIS->isUpdateTeams || game.Cloud().Peek(root).IsFound());
  });
}

TEST(TeamChat, ALongNameGivesWayToWhatIsToldOfIt) {
  Chat::Enter([](Game& game) {
    Chat::AddPlayer(game, "64", std::string(24, 'W'));
    for (const char* const notice : {"StartNewTeamType:x", "PromoteType:x", "LeaveType:x"}) {
      Chat::Post(game, "64", Chat::Now(), notice);
      game.Advance(1);
    }
    EXPECT_TRUE(game.Shows("WWWW… has been promoted by the leader"));
    EXPECT_THAT(FindBlemishes(), IsEmpty());
  });
}

}  // namespace
