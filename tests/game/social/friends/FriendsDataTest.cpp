#include <gmock/gmock.h>

#include "game/ports/FriendsPort.h"
#include "tests/game/social/friends/Friends.h"

namespace {

using namespace Friendly;
using testing::ElementsAre;

constexpr int kTextEntry = int(MessageType::ChatType);

std::vector<std::string> ChatTexts(const GameFriendshipData& friendship) {
  std::vector<std::string> texts;
  for (const GameFriendChatData& entry : friendship.gameFriendChatDatas) texts.push_back(entry.chatMessage);
  return texts;
}

TEST(FriendsData, UnreadCountStartsAfterTheMessageSeenLast) {
  Play({.open = "PopupStage"}, [](Game&) {
    GameFriendshipData friendship;
    friendship.friendIds = {"a", "b"};
    for (const int64_t time : {10, 20, 30, 30, 50}) friendship.gameFriendChatDatas.emplace_back().chatTime = time;
    for (const auto& [mark, count] : {std::pair(0, 5), {20, 3}, {30, 2}, {50, 0}, {41, 0}}) {
      friendship.lastSeenMessageTime = {mark};
      EXPECT_EQ(friendship.GetNewMessagesCount("a"), count) << mark;
    }
    friendship.OnGameFriendsShipDataChatVisited("b");
    EXPECT_EQ(friendship.GetNewMessagesCount("b"), 5);
    EXPECT_EQ(friendship.GetNewMessagesCount("stranger"), 5);
  });
}

TEST(FriendsData, WhatWasReadStaysReadThoughTheFriendsClockIsBehind) {
  Play({.open = "PopupStage"}, [](Game&) {
    GameFriendshipData friendship;
    friendship.friendIds = {"a", "b"};
    friendship.gameFriendChatDatas = {{"a", 60, kTextEntry, "hello"}, {"b", 47, kTextEntry, "hello!"}};
    friendship.lastSeenMessageTime = {60, 0};
    EXPECT_EQ(friendship.GetNewMessagesCount("a"), 1);
    friendship.OnGameFriendsShipDataChatVisited("a");
    EXPECT_EQ(friendship.GetNewMessagesCount("a"), 0);
    friendship.OnSetLastSeenMessage("a", 60);
    EXPECT_EQ(friendship.GetNewMessagesCount("a"), 0) << "another device of hers is late";
  });
}

TEST(FriendsData, WhoInvitesAFriendHasNotReadWhatHeWrote) {
  Enter({.data = Person(kAnn)}, [](Game& game) {
    Befriend(kAnn, Village::kNeighbour);
    Say(Village::kNeighbour, kTextEntry, "hello?");
    game.Advance(1);
    const auto unread = [] {
      return Manager().GetGameFriendshipDataWithUser(Village::kNeighbour)->GetNewMessagesCount(kAnn);
    };
    EXPECT_EQ(unread(), 1);
    Manager().SendChatToGameFriend({kAnn, 0, int(MessageType::RequestInviteToJoinTeam), "7"}, kOldFriendship);
    game.Advance(1);
    EXPECT_EQ(Friendship().gameFriendChatDatas.size(), 2u);
    EXPECT_EQ(unread(), 2) << "all of a chat that she has never looked into";
  });
}

TEST(FriendsData, TwoGamesBecomeFriendsChatAndPart) {
  const SharedCloud cloud;
  const DataFolder ann = Person(kAnn), ben = Person(kBen);
  Play(cloud.On("ann", ann, "PopupStage"), [](Game& game) {
    game.Step();
    FirebaseInit::InitFirebase();
    game.Until("the cloud", FirebaseInit::IsInitSuccess);
    Befriend(kAnn, Village::kNeighbour);
    UserManager::CreateOrUpdateCurrentUserDetails();
    game.Until("her record", CurrentUser::IsCurrentUserLoaded);
    ASSERT_FALSE(Manager().isInitialized);
    AddStranger(game, kBen, "Ben");
    const int64_t now = Clock::Utc().Unix();
    FriendsPort::Get().SendFriendRequest(kBen);
    FriendsPort::Get().SendFriendRequest(kBen);
    FriendsPort::Get().SendFriendRequest(kAnn);
    game.Advance(1);
    EXPECT_EQ(FriendsText(kBen),
              Concat(R"({"gameFriendRequests":[{"sentFromUser":"57","sentToUser":"58","requestDateTime":)", now,
                     R"(}],"gameFriends":[]})"));
    EXPECT_EQ(FriendsOf(kAnn).gameFriendRequests.size(), 1u);
    EXPECT_EQ(FriendsOf(kAnn).gameFriends.size(), 1u);
    EXPECT_TRUE(FriendsPort::Get().IsFriend(Village::kNeighbour));
    EXPECT_EQ(Manager().GetRequestToRespondCount(), 0);
  });
  Enter(cloud.On("ben", ben), [](Game& game) {
    EXPECT_EQ(Manager().GetRequestToRespondCount(), 1);
    Manager().SendFriendRequest(kAnn);
    const std::string minute = GameFriendsManager::Now().ToText("yyMMddHHmm");
    Manager().AcceptGameFriendRequest(kAnn);
    game.Until("the friendship", [] { return bool(Manager().GetGameFriendshipDataWithUser(kAnn)); });
    const std::string id = FriendsOf(kBen).gameFriends.at(0).friendshipUniqueID;
    EXPECT_THAT(id, testing::MatchesRegex(minute + "[0-9]{9}"));
    EXPECT_EQ(FriendsOf(kAnn).gameFriends.at(1).friendshipUniqueID, id);
    EXPECT_TRUE(FriendsOf(kAnn).gameFriendRequests.empty() && FriendsOf(kBen).gameFriendRequests.empty());
    EXPECT_THAT(Friendship(id).friendIds, ElementsAre(kAnn, kBen));
    EXPECT_THAT(Friendship(id).lastSeenMessageTime, ElementsAre(0, 0));
    Manager().SendChatToGameFriend({kBen, 0, kTextEntry, "hi"}, id);
    const Promise<CloudResult> forged = game.Cloud().Other("70").At(FriendshipPath(id)).Merge({{"friendIds", 1}});
    game.Advance(0.5);
    EXPECT_EQ(*forged.Value(), CloudResult::Refused);
  });
  Enter(cloud.On("ann", ann), [](Game& game) {
    game.Until("the friendship", [] { return bool(Manager().GetGameFriendshipDataWithUser(kBen)); });
    const FriendshipPtr friendship = Manager().GetGameFriendshipDataWithUser(kBen);
    EXPECT_EQ(friendship->GetNewMessagesCount(kAnn), 1);
    EXPECT_EQ(friendship->GetNewMessagesCount(kBen), 0);
    FriendsPort::Get().RemoveFriend(kBen);
    game.Advance(1);
    EXPECT_FALSE(Manager().GetGameFriendshipDataWithUser(kBen));
    EXPECT_TRUE(FriendsOf(kBen).gameFriends.empty());
    EXPECT_EQ(FriendsOf(kAnn).gameFriends.size(), 1u);
    EXPECT_FALSE(game.Cloud().Peek(FriendshipPath(friendship->friendshipUniqueID)).IsFound());
  });
}

TEST(FriendsData, AcceptingIsAllOrNothingAndKeepsAnIdThatOneSideHas) {
  Enter({.data = Person(kAnn)}, [](Game& game) {
    AddStranger(game, kBen, "Ben");
    Ask(kBen, kAnn);
    game.Advance(0.5);
    const std::string before = FriendsText(kAnn), bens = FriendsText(kBen);
    const auto expectRefused = [&] {
      const Promise<DeedAnswer> accepted = Manager().AcceptGameFriendRequest(kBen);
      game.Advance(0.5);
      EXPECT_FALSE(accepted.Value()->IsDone());
      EXPECT_EQ(FriendsText(kAnn), before);
      EXPECT_FALSE(Manager().IsUserFriend(kBen));
      EXPECT_EQ(Manager().GetRequestToRespondCount(), 1);
    };
    game.Cloud().FailNext("Do");
    expectRefused();
    EXPECT_EQ(FriendsText(kBen), bens);
    Put(FriendsPath(kBen), {{"UserGameFriendsData", R"({"gameFriends": 7})"}});
    expectRefused();

    Store(kBen, {.gameFriends = {{kAnn, kOldFriendship}}});
    Manager().AcceptGameFriendRequest(kBen);
    game.Advance(1);
    EXPECT_EQ(FriendsOf(kBen).gameFriends.size(), 1u);
    ASSERT_TRUE(Manager().GetGameFriendshipDataWithUser(kBen));
    EXPECT_EQ(Manager().GetGameFriendshipDataWithUser(kBen)->friendshipUniqueID, kOldFriendship);
  });
}

TEST(FriendsData, WhoBefriendsSomebodyAtTheSameMomentAsHeHasSucceeded) {
  // `meanwhile` is what Ben or Ann's other device has done, which this device doesn't know yet when Ann presses the
  // button.
  const struct {
    const char* what;
    bool hasSeenRequest;
    std::function<void()> meanwhile;
    std::function<Promise<DeedAnswer>()> press;
  } cases[] = {
      {"both ask", false, [] { Ask(kBen, kAnn); }, [] { return Manager().SendFriendRequest(kBen); }},
      {"friends as she asks", false, [] { Befriend(kAnn, kBen); }, [] { return Manager().SendFriendRequest(kBen); }},
      {"friends as she accepts", true,
       [] {
         for (const char* const id : {kAnn, kBen}) Store(id, {});
         Befriend(kAnn, kBen);
       },
       [] { return Manager().AcceptGameFriendRequest(kBen); }},
  };
  for (const auto& each : cases) {
    Enter({.data = Person(kAnn)}, [&](Game& game) {
      AddStranger(game, kBen, "Ben");
      if (each.hasSeenRequest) Ask(kBen, kAnn);
      game.Advance(1);
      each.meanwhile();
      const Promise<DeedAnswer> pressed = each.press();
      game.Advance(1);
      EXPECT_TRUE(pressed.Value()->IsDone()) << each.what;
      EXPECT_TRUE(Manager().IsUserFriend(kBen)) << each.what;
      EXPECT_EQ(FriendsOf(kBen).gameFriends.size(), 1u) << each.what;
      EXPECT_EQ(Manager().GetRequestToRespondCount(), 0) << each.what;
    });
  }
}

TEST(FriendsData, AFurtherRequestReplacesTheOldestThatNobodyHasAnswered) {
  Enter({.data = Person(kAnn)}, [](Game& game) {
    AddStranger(game, kBen, "Ben");
    UserGameFriendsData anns;
    for (int other = 1000; other < 1200; ++other) anns.gameFriendRequests.push_back({kAnn, Concat(other)});
    Store(kAnn, anns);
    Store("1000", {{{kAnn, "1000"}}, {}});
    const Promise<DeedAnswer> asked = Manager().SendFriendRequest(kBen);
    game.Advance(1);
    EXPECT_TRUE(asked.Value()->IsDone());
    EXPECT_EQ(FriendsOf(kBen).gameFriendRequests.size(), 1u);
    EXPECT_TRUE(FriendsOf("1000").gameFriendRequests.empty());
    EXPECT_EQ(FriendsOf(kAnn).gameFriendRequests.size(), 200u);
    EXPECT_EQ(FriendsOf(kAnn).gameFriendRequests.front().sentToUser, "1001");
  });
}

TEST(FriendsData, AChangeKeepsWhatOthersWroteMeanwhile) {
  Enter({.data = Person(kAnn)}, [](Game& game) {
    Befriend(kAnn, kBen);
    Say(kBen, int(MessageType::HelpType), kAnn);
    for (const char* const id : {"70", "71"}) AddStranger(game, id, "Guest");
    Ask("70", kAnn);
    game.Advance(2);
    ASSERT_EQ(Manager().heartHelpsChats.size(), 1u);

    Ask("71", kAnn);
    Manager().DeleteGameFriendRequest("70");
    Say(kBen, kTextEntry, "his");
    Manager().OnDeleteHeartHelpRequest(kBen, Manager().heartHelpsChats[0].chatTime);
    Manager().SendChatToGameFriend({kAnn, 0, kTextEntry, "hers"}, kOldFriendship);
    game.Advance(1);
    EXPECT_TRUE(Manager().IsUserRequested("71"));
    EXPECT_FALSE(Manager().IsUserRequested("70"));
    EXPECT_TRUE(FriendsOf("70").gameFriendRequests.empty());
    EXPECT_TRUE(Manager().heartHelpsChats.empty());
    const FriendshipPtr held = Manager().GetGameFriendshipDataWithUser(kBen);
    EXPECT_THAT(ChatTexts(*held), ElementsAre("his", "hers"));
    EXPECT_EQ(held->GetNewMessagesCount(kAnn), 2);

    // Ann can delete only her own messages.
    for (const GameFriendChatData& entry : held->gameFriendChatDatas)
      Manager().DeleteFriendChatData(entry.chatTime, kOldFriendship);
    game.Advance(0.1);
    EXPECT_THAT(ChatTexts(Friendship()), ElementsAre("his"));
  });
}

TEST(FriendsData, NothingIsSaidWhereAThirdCanReadAlong) {
  Enter({.data = Person(kAnn)}, [](Game& game) {
    Befriend(kAnn, kBen);
    Put(FriendshipPath(kOldFriendship), {{"friendIds", FieldValue::Union("70")}});
    game.Advance(2);
    Manager().SendChatToGameFriend({kAnn, 0, kTextEntry, "a secret"}, kOldFriendship);
    game.Advance(1);
    EXPECT_TRUE(Friendship().gameFriendChatDatas.empty());
  });
}

TEST(FriendsData, AFriendshipThatTheOtherEndedMakesWayForANewOne) {
  Enter({.data = Person(kAnn)}, [](Game& game) {
    Befriend(kAnn, kBen);
    game.Advance(1);
    Store(kAnn, {});
    Store(kBen, {});
    AddStranger(game, kBen, "Ben");
    Ask(kBen, kAnn);
    game.Advance(1);
    Manager().AddNewGameFriend(kBen);
    game.Advance(1);
    ASSERT_EQ(Manager().myGameFriendshipsData.size(), 1u);
    EXPECT_NE(Manager().GetGameFriendshipDataWithUser(kBen)->friendshipUniqueID, kOldFriendship);

    game.Prefs().Set("IsLoggedInWithGoogle", 0);
    Ask("70", kAnn);
    game.Advance(1);
    EXPECT_EQ(Manager().GetRequestToRespondCount(), 0);
  });
}

TEST(FriendsData, ADeletedAccountLeavesNothingWithItsFriends) {
  Enter({.data = Person(kAnn)}, [](Game& game) {
    Befriend(kAnn, kBen);
    Befriend(kAnn, "70", "gone already");
    Village::Operator().At(FriendshipPath("gone already")).Delete();
    Ask(kAnn, "71");
    const std::vector<std::string> own = {"GlobalChatDataBase/GlobalChatDocumentData/GlobalChatMessagesData/57",
                                          "FBLeaderBoardNew/LeaderBoard/LBLivesData/57", FriendsPath(kAnn),
                                          FriendshipPath(kOldFriendship)};
    for (const std::string& path : {own[0], own[1]}) Put(path, {{"5", "58:Ben"}});
    game.Advance(1);
    for (const std::string& path : own) EXPECT_TRUE(game.Cloud().Peek(path).IsFound()) << path;

    EXPECT_TRUE(Village::AnswerOf(game, [](Callback<bool> done) { UserManager::DeleteUserRecord(kAnn, done); }));
    for (const std::string& path : own) EXPECT_FALSE(game.Cloud().Peek(path).IsFound()) << path;
    EXPECT_TRUE(FriendsOf(kBen).gameFriends.empty() && FriendsOf("71").gameFriendRequests.empty());
  });
}

}  // namespace
