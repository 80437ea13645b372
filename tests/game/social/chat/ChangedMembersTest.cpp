#include "engine/cloud/DocumentStore.h"
#include "engine/ui/Terms.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/social/chat/CurrentTeamChatListener.h"
#include "tests/game/social/teams/Teams.h"

using testing::ElementsAre;
using testing::IsEmpty;

// Players join the team and leave it.

namespace {

// Writes the records of `count` players of this country, as if they had just played. Their ids begin with `first`.
void WritePlayers(Game& game, int first, int count, int level, const std::string& team) {
  std::string seed;
  for (int id = first; id < first + count; ++id) {
    Fields player = LBUserDetail(Concat(id), "P", "", false, "India", level, 1, team, 3, 0, 0, 0, true).ToDictionary();
    player["LastUpdateTime"] = Clock::Utc().Unix() + 25;
    seed +=
        Concat(seed.empty() ? "{" : ",", "\"", Village::PathOf(Concat(id)), "\":", FieldJson::Write(player).ToText());
  }
  game.Cloud().SeedText(seed + "}");
}

TEST(TeamChat, AfterARemovalTheNextRowHearsNoSecondTap) {
  const auto body = [](Game& game) {
    for (const char* const id : {"64", "65"}) {
      Chat::AddPlayer(game, id, id, "");
      Chat::Post(game, id, Chat::Now() - 60, "RequestToJoinTeamType:x");
    }
    game.Advance(1);
    const Vec2 decline = game.PointOf("decline");
    for (int tap = 0; tap < 2; ++tap) game.TapAt(decline);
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

TEST(TeamChat, WhatMatesDidDuringALongSleepIsKnownWithoutReadingThousandsOfStrangers) {
  Chat::Enter([](Game& game) {
    WritePlayers(game, 1000, 1, 5, "");
    game.Until("a stranger's change", [] { return AllUsers::GetUserDetail("1000") != nullptr; });
    const UserPtr stranger = AllUsers::GetUserDetail("1000");
    game.SetInBackground(true);
    WritePlayers(game, 61, 1, 33, Chat::kTeam);
    WritePlayers(game, 62, 1, 20, "");
    WritePlayers(game, 1001, 1, 99, "");
    Teams::Plant(game, "7", {{"1000"}});
    game.SetUtc(Clock::Utc().AddMinutes(5));
    // The database reports only the last 200 of these.
    WritePlayers(game, 2000, int(DocumentStore::kMaxNews), 5, "");
    game.SetInBackground(false);
    game.Until("the mate's level", [] { return AllUsers::GetUserDetail("61")->ReachLevel == 33; });
    EXPECT_EQ(AllUsers::GetUserDetail("62")->TeamID, "");
    game.Until("the new name in the rankings", [] { return AllUsers::GetUserDetail("1001") != nullptr; });
    EXPECT_EQ(AllUsers::GetUserDetail("1000"), stranger) << "nobody needs his new record";
    Teams::Open(game, "7");
    EXPECT_EQ(game.Text("summary/members"), "1/30") << "his new team is not deserted";
  });
}

// While thousands play, the database reports only some of the changes, again and again.
TEST(TeamChat, AmongThousandsWhoPlayMatesAreReadAgainEveryMinuteAndTheOwnRecordAtOnce) {
  Chat::Enter([](Game& game) {
    const auto play = [&](int help) {
      for (const char* const id : {"57", "61"})
        Village::Operator().At(Village::PathOf(id)).Update({{"Help", help}, {"LastUpdateTime", Chat::Now()}});
      WritePlayers(game, 2000, int(DocumentStore::kMaxNews), 99, "");
      game.Advance(30);
      EXPECT_EQ(CurrentUser::User()->Help, help);
      return AllUsers::GetUserDetail("61")->Help;
    };
    EXPECT_EQ(play(33), 33);
    EXPECT_EQ(play(34), 33);
    game.Background(60);
    game.Until("the mate's record", [] { return AllUsers::GetUserDetail("61")->Help == 34; });
  });
}

// On a busy server, a game that stays in memory hears of more players than it can keep.
TEST(TeamChat, AmongThousandsOfStrangersMatesAndTheBestAreStillHeard) {
  Chat::Enter([](Game& game) {
    WritePlayers(game, 1000, 1, 5, "");
    game.Until("a stranger's change", [] { return AllUsers::GetUserDetail("1000") != nullptr; });
    for (int first = 2000; first < 5000; first += 900) {
      WritePlayers(game, first, 900, 5, "");
      game.Advance(95);
    }
    EXPECT_LT(AllUsers::Users().size(), 3100u);
    WritePlayers(game, 61, 1, 33, Chat::kTeam);
    WritePlayers(game, 7000, 1, 99, "");
    game.Until("the mate's level", [] { return AllUsers::GetUserDetail("61")->ReachLevel == 33; });
    game.Until("the best player", [] { return AllUsers::GetUserDetail("7000") != nullptr; });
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

TEST(TeamChat, ALeaderSeesAtTheStartThatSomebodyHasAskedToJoin) {
  const DataFolder data = Social::Member()
                              .With("CurrentUser_TeamID", std::string(Chat::kTeam))
                              .With("TeamChatSeen", Concat(Chat::kTeam, ":100"));
  Play({.data = data}, [](Game& game) {
    Chat::Found(game, "57", "Private");
    Chat::AddPlayer(game, "64", "Dora", "");
    Chat::Plant(game, Chat::PathOf("64"), {{Concat(Clock::Utc().Unix() - 60), "RequestToJoinTeamType:x"}});
    LevelRoad::GoHome(game);
    game.Until("the badge", [&] { return game.Find("team/requests") != nullptr; });
  });
}

TEST(TeamChat, ARequestToJoinAppearsThoughItsSenderCouldNotBeReadAtFirst) {
  const auto body = [](Game& game) {
    Chat::AddPlayer(game, "64", "Dora", "");
    game.Cloud().FailNext("Get").FailNext("Listen", 2);
    Chat::Post(game, "64", Chat::Now(), "RequestToJoinTeamType:x");
    game.UntilShows("Dora wants to join the team");
  };
  Chat::Enter(body, "57", "Private");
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
    game.Advance(0.5);
    EXPECT_THAT(Chat::Stored(game, "64"), IsEmpty());
    EXPECT_EQ(Chat::Rows(game), 0);
  };
  Chat::Enter(body, "57", "Private");
}

}  // namespace
