#include <gmock/gmock.h>

#include "engine/device/StandIns.h"
#include "engine/device/System.h"
#include "engine/ui/Image.h"
#include "engine/ui/List.h"
#include "engine/ui/Text.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/liveops/teamchat/TeamChatInitilizer.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"
#include "game/ports/FriendsPort.h"
#include "game/ports/HudPort.h"
#include "game/services/accounts/signin/facebookLoginScript.h"
#include "game/services/accounts/teams/CurrentTeam.h"
#include "game/shell/popups/PopupManager.h"
#include "game/social/friends/FriendsScreens.h"
#include "game/social/friends/requests/FriendsRequestPopupController.h"
#include "game/social/friends/rows/FriendsPlayerDetails.h"
#include "game/social/friends/sharing/InviteFriendsNativeShare.h"
#include "game/social/globalchat/GlobalChatManager.h"
#include "game/social/inbox/InboxHandler.h"
#include "tests/game/social/friends/Friends.h"
#include "tools/driver/Cutscenes.h"

namespace {

using namespace Friendly;
using testing::ElementsAre;
using Ids = std::vector<std::string>;

constexpr char kFindPopup[] = "FriendsRequestPopupController";
constexpr char kInvitePopup[] = "FriendsInviteToTeamPopUpController";

Ids ListedIn(Game& game, const std::string& name) {
  Ids ids;
  for (const auto* const row : game.Find(name)->GetBelow<FriendsRequest_LbUserDetails>())
    ids.push_back(row->GetUserID());
  return ids;
}

void TapRow(Game& game, const std::string& popup, int place, const std::string& button) {
  game.Find(popup)->GetBelow<FriendsRequest_LbUserDetails>().at(place)->Object().SetName("chosen");
  const Ref<GameObject> row = game.Find("chosen");
  game.Tap("chosen/" + button);
  row->SetName("row");
}

void AskListed(Game& game, const std::string& id) {
  const Ids listed = ListedIn(game, kFindPopup);
  TapRow(game, kFindPopup, int(std::ranges::find(listed, id) - listed.begin()), "add");
}

TEST(FriendsScreens, NamesAreFoundInAnyLetterCase) {
  const std::tuple<const char*, const char*, bool> cases[] = {
      {"Granny Rose", "Y r", true}, {"Ärmel", "äR", true},  {"Ёжик Иван", "ёжик и", true},
      {"さくら", "くら", true},     {"İrem", "irem", true}, {"José", "jose", true},
      {"Ann", "a.n", false},        {"Ann", "Anna", false}, {"1234", "23", false}};
  Play({.language = "tr"}, [&](Game& game) {
    game.Step();
    for (const auto& [name, part, isFound] : cases)
      EXPECT_EQ(FriendsRequestPopupController::IsSubStringExist(name, part), isFound) << name << " " << part;
  });
}

TEST(FriendsScreens, OneGameFindsAndAsksAndTheOtherAccepts) {
  const SharedCloud cloud;
  const DataFolder ann = Person(kAnn), ben = Person(kBen);
  Enter(cloud.On("ben", ben), [](Game&) {});
  Enter(cloud.On("ann", ann), [](Game& game) {
    OpenPlaymates(game);
    game.Tap("nobody/findSome");
    game.UntilPopup(kFindPopup);
    game.Advance(0.5);
    const Ids suggested = ListedIn(game, kFindPopup);
    ASSERT_EQ(suggested.size(), 20u);
    TapRow(game, kFindPopup, 1, "add");
    ExpectToast(game, "Request sent");
    EXPECT_EQ(ListedIn(game, kFindPopup), suggested);
    EXPECT_TRUE(Manager().IsAlreadyRequestSent(suggested[1]));

    Submit(game, "field", "nobody at all");
    ExpectToast(game, "Try Entering User ID Or Exact User Name");
    EXPECT_TRUE(ListedIn(game, kFindPopup).empty());
    Submit(game, "field", "  ");
    ExpectToast(game, "Invalid Characters!");
    EXPECT_EQ(ListedIn(game, kFindPopup), suggested);

    Submit(game, "field", kAnn);
    game.Advance(0.3);
    AskListed(game, kAnn);
    ExpectToast(game, "It's You!");
    Submit(game, "field", kBen);
    game.Advance(0.3);
    game.Cloud().FailNext("Do");
    AskListed(game, kBen);
    ExpectToast(game, FriendsScreens::kFailed);
    EXPECT_FALSE(Manager().IsAlreadyRequestSent(kBen));
    Submit(game, "field", "bEn");
    game.Advance(0.3);
    const Ids found = ListedIn(game, kFindPopup);
    AskListed(game, kBen);
    // The second tap of a double tap.
    for (const FriendsRequest_LbUserDetails* row : game.Find(kFindPopup)->GetBelow<FriendsRequest_LbUserDetails>())
      const_cast<FriendsRequest_LbUserDetails*>(row)->BtnClick(int(FriendRequestType::Add));
    ExpectToast(game, "Request sent");
    EXPECT_EQ(ListedIn(game, kFindPopup), found);
    EXPECT_EQ(FriendsOf(kAnn).gameFriendRequests.size(), 2u);
  });
  Enter(cloud.On("ben", ben), [](Game& game) {
    EXPECT_FALSE(game.Find("friendRequest"));
    OpenPlaymates(game);
    EXPECT_EQ(game.Text("friendsTab/requests"), "1");
    game.Tap("asking/accept");
    ExpectToast(game, "User added");
    EXPECT_FALSE(game.Find("friendsTab/requests"));
    EXPECT_EQ(game.Text("mates/name"), "Ann");
    FriendsRequestPopupController::ShowOn(*PopupManager::Instance);
    game.UntilPopup(kFindPopup);
    game.Advance(0.5);
    Submit(game, "field", "Ann");
    game.Advance(0.5);
    EXPECT_THAT(ListedIn(game, kFindPopup), testing::Contains(kAnn)) << "a friend is found by his name";
    game.Back();
    game.Advance(0.6);
    EXPECT_EQ(game.Text("matesHeading/count"), "1/200");
  });
}

TEST(FriendsScreens, RowsShowTheRightPlayersAfterAnswersAndAClearedSearch) {
  Enter({.data = Person(kAnn)}, [](Game& game) {
    for (const char* const id : {"70", "71", "72", "73", "74", "75"}) {
      AddStranger(game, id, Concat("Guest ", id));
      Ask(id, kAnn);
    }
    game.Advance(1);
    OpenPlaymates(game);
    EXPECT_FALSE(game.Find("friendRequest"));
    EXPECT_EQ(game.Text("asking/count"), "5/6");
    game.Tap("addFriends");
    game.Advance(0.6);
    TapRow(game, kFindPopup, 0, "reject");
    ExpectToast(game, "User removed");
    TapRow(game, kFindPopup, 1, "accept");
    ExpectToast(game, "User added");
    const Ids before = ListedIn(game, kFindPopup);
    EXPECT_THAT(Ids(before.begin(), before.begin() + 4), ElementsAre("74", "72", "71", "70"));

    Submit(game, "field", "guest 7");
    game.Advance(0.3);
    EXPECT_THAT(ListedIn(game, kFindPopup), testing::UnorderedElementsAre("70", "71", "72", "74", "75"));
    game.Tap("clear");
    EXPECT_EQ(ListedIn(game, kFindPopup), before);

    AddStranger(game, "7", "Otto");
    game.Cloud().GoOffline();
    Submit(game, "field", "7");
    ExpectToast(game, Terms::Get("cloud.away"));
    game.Cloud().GoOnline();
    Submit(game, "field", "7");
    game.Advance(0.3);
    EXPECT_EQ(ListedIn(game, kFindPopup).front(), "7");

    AddStranger(game, "79", "Guest");
    Submit(game, "field", "Guest");
    game.Advance(0.3);
    EXPECT_EQ(ListedIn(game, kFindPopup).front(), "79") << "nobody else has just that name";

    for (const char* const id : {"70", "75"}) AllUsers::GetUserDetail(id)->DisplayName = "Rita 74";
    Submit(game, "field", "74");
    game.Advance(0.3);
    EXPECT_EQ(ListedIn(game, kFindPopup).front(), "74") << "the one with that id, whatever the others are called";
  });
}

TEST(FriendsScreens, WhereFewPlayNobodyIsSuggestedButEachIsFound) {
  Enter({.data = Person(kAnn)}, [](Game& game) {
    AddStranger(game, kBen, "Ben");
    for (const auto& [id, user] : AllUsers::UserMap(AllUsers::Users())) {
      if (id != kAnn) AllUsers::Users().erase(id);
    }
    OpenPlaymates(game);
    game.Tap("addFriends");
    game.Advance(0.6);
    ASSERT_TRUE(ListedIn(game, kFindPopup).empty());
    Submit(game, "field", "Ben");
    game.Advance(0.3);
    EXPECT_THAT(ListedIn(game, kFindPopup), ElementsAre(kBen));
  });
}

TEST(FriendsScreens, AStrangersFirstRequestIsAnnouncedUnderHisNameAsWritten) {
  Enter({.data = Person(kAnn)}, [](Game& game) {
    const std::string name = "<size=300%>Bo</size>";
    AddStranger(game, "70", name);
    AllUsers::Users().erase("70");
    Ask("69", kAnn);
    Ask("70", kAnn);
    game.Until("the notice", [&] { return game.Find("friendRequest"); });
    game.Advance(0.5);
    EXPECT_EQ(game.Text("senderName"), name);
    ASSERT_FALSE(InboxHandler::instance->inboxMessages.empty());
    const std::string mail = InboxHandler::instance->inboxMessages.back().messageText;
    Text& label = *game.Find("senderName")->Get<Text>();
    label.SetText(mail);
    EXPECT_THAT(label.Shown(), testing::HasSubstr("size=300%>Bo"));

    game.SetOnline(false);
    game.Tap("friendRequest/accept");
    ExpectToast(game, "Please Check Your Internet Connection!");
    game.SetOnline(true);
    game.Tap("friendRequest/accept");
    ExpectToast(game, "Friend Request Accepted!");
    EXPECT_FALSE(game.Find("friendRequest"));
    EXPECT_EQ(std::ranges::count(InboxHandler::instance->inboxMessages, mail, &InboxMessage::messageText), 0);
    EXPECT_EQ(FriendsOf("70").gameFriends.size(), 1u);

    // If many strangers send requests, only ten a day are announced.
    for (int id = 80; id < 95; ++id) {
      AddStranger(game, Concat(id), Concat("Troll ", id));
      Ask(Concat(id), kAnn);
      game.Advance(0.5);
    }
    EXPECT_EQ(std::ranges::count_if(
                  InboxHandler::instance->inboxMessages,
                  [](const InboxMessage& one) { return one.messageText.find("Troll") != std::string::npos; }),
              9);
  });
}

TEST(FriendsScreens, ARequestWaitsForTheEndOfAScene) {
  Enter({.data = Person(kAnn)}, [](Game& game) {
    AddStranger(game, "70", "Otto");
    CutsceneManager::Instance->PlayCutsceneByName("gamestart");
    game.Advance(2);
    Ask("70", kAnn);
    game.Advance(2);
    ASSERT_TRUE(Cutscenes::IsRunning());
    EXPECT_FALSE(game.Find("friendRequest"));
    Cutscenes::Watch(game, {.skips = true});
    game.Until("the notice", [&] { return game.Find("friendRequest"); });
    game.Advance(0.5);

    HudPort::Get().HideAllPanels();
    game.Until("the notice has gone too", [&] { return !game.Find("friendRequest"); });
    HudPort::Get().ShowButtons(true);
    game.Until("the notice", [&] { return game.Find("friendRequest"); });
    game.Tap("friendRequest/accept");
    game.Advance(1);
    EXPECT_FALSE(game.Find("friendRequest"));
  });
}

TEST(FriendsScreens, BadgesVanishAfterSigningOut) {
  Enter({.data = Person(kAnn).With("Google", "hazel@example.com")}, [](Game& game) {
    Social::PutIntoTeam(game);
    AddStranger(game, "70", "Otto");
    Befriend(kAnn, kBen);
    Say(kBen, 2, "Are you there?");
    Ask("70", kAnn);
    game.Until("the notice", [&] { return game.Find("friendRequest"); });
    TeamChatGenerator::instance->SetInboxLivesCount(3);
    EXPECT_EQ(game.Text("squares/team/requests"), "2");
    EXPECT_TRUE(game.Find("top/post") && game.Prefs().Has("TeamIconKey"));

    // Wait until the toast has gone. While it closes, it would take the next one with it.
    game.Advance(2);
    game.Open("SettingsPopup");
    game.Tap("signIn/googleOut");
    game.Tap("MiniLoginPopup/signOut");
    game.UntilShows("You are signed out.");
    game.Tap("MiniLoginPopup/close");
    game.Tap("SettingsPopup/close");
    game.Advance(1);
    EXPECT_FALSE(game.Find("friendRequest") || game.Find("top/post") || game.Prefs().Has("TeamIconKey"));
    EXPECT_FALSE(game.Find("squares/team/requests"));
  });
}

TEST(FriendsScreens, AnInvitationCountsOnlyWhenItWasSent) {
  Enter({.data = Person(kAnn)}, [](Game& game) {
    AddStranger(game, "70", "Otto", "other");
    AddStranger(game, "71", "Pia", "other");
    Befriend(kAnn, "70");
    Store(kAnn, {.gameFriends = {{"70", kOldFriendship}, {"71", "lost"}}});
    game.Advance(1);
    PopupManager::Instance->Show(kInvitePopup);
    game.Advance(0.6);
    TapRow(game, kInvitePopup, 0, "invite");
    ExpectToast(game, "Please create or join the team!");
    game.Back();

    Social::PutIntoTeam(game);
    Social::OpenCommunity(game);
    game.Tap("findMembers");
    game.UntilPopup(kInvitePopup);
    game.Advance(0.6);
    Submit(game, "field", "71");
    EXPECT_THAT(ListedIn(game, kInvitePopup), ElementsAre("71"));
    TapRow(game, kInvitePopup, 0, "invite");
    ExpectToast(game, FriendsScreens::kFailed);
    EXPECT_FALSE(game.Find("invited"));
    Ask("72", kAnn);
    game.Advance(0.5);
    game.Tap("clear");
    EXPECT_THAT(ListedIn(game, kInvitePopup), ElementsAre("70", "71"));
    TapRow(game, kInvitePopup, 0, "invite");
    ExpectToast(game, "Friend Invited");
    EXPECT_TRUE(game.Find("invited"));
    EXPECT_EQ(Friendship().gameFriendChatDatas.at(0).chatMessage, Village::kTeam);
    game.Back();
    game.Advance(0.5);
    FriendsPort::Get().ShowChat("70");
    game.Advance(1);
    EXPECT_TRUE(game.Find("GameFriendChatPopUpController/ownInvitation"));
  });
}

TEST(FriendsScreens, ALeaderCallsForMembersOnceInAnHour) {
  Enter({.data = Person(kAnn)}, [](Game& game) {
    Social::PutIntoTeam(game);
    Social::OpenCommunity(game);
    CurrentTeam::Team()->Leader = kAnn;
    game.Tap("findMembers");
    game.Tap("callWorld");
    game.Advance(1.2);
    EXPECT_THAT(game.Text("ways/resting"), testing::HasSubstr("59:5"));
    const auto calls =
        std::ranges::count(GlobalChatManager::Instance->currentGlobalChatData, kAnn, &GlobalChatData::chatUserID);
    EXPECT_EQ(calls, 1);
    game.TapAt(game.PointOf("CommunityPopupCotroller/ribbon"));
    game.Advance(0.6);
    EXPECT_FALSE(game.Find("ways"));
    game.SetUtc(Clock::Utc().AddHours(1));
    game.Tap("findMembers");
    game.Advance(0.3);
    EXPECT_TRUE(game.Find("callWorld"));
  });
}

TEST(FriendsScreens, TheChatButtonOfASocialFriendAsksHimOrAcceptsHimAndOutlivesAFailure) {
  Enter({.data = Person(kAnn).With("IsLoggedInWithFB", 1)}, [](Game& game) {
    CurrentUser::User()->FBUserID = "own";
    const UserPtr best = AllUsers::Users().begin()->second;
    best->FBUserID = "his";
    Put(Village::PathOf(best->ID), {{"FBUserID", "his"}});
    facebookLoginScript::Instance->fbFriendsDataList.data = {{.id = "unknown"}, {.id = "his"}};
    OpenPlaymates(game);
    EXPECT_EQ(game.Text("rankedHeading/count"), "2/100");
    EXPECT_EQ(game.Find("ranked")->GetBelow<FriendsPlayerDetails>().at(0)->userDetail->ID, best->ID);

    game.Cloud().FailNext("Do");
    game.Tap("ranked/chat");
    game.Advance(13);
    EXPECT_FALSE(Manager().IsUserFriend(best->ID) || Manager().IsAlreadyRequestSent(best->ID));
    game.Tap("ranked/chat");
    game.UntilShows("Request sent");
    EXPECT_EQ(FriendsOf(best->ID).gameFriendRequests.size(), 1u);
    EXPECT_FALSE(Manager().IsUserFriend(best->ID));

    Ask(best->ID, kAnn);
    game.Advance(3);
    game.Tap("ranked/chat");
    game.UntilPopup("GameFriendChatPopUpController", 3);
    EXPECT_EQ(FriendsOf(best->ID).gameFriends.size(), 1u);
  });
}

TEST(FriendsScreens, WhoCannotBeAcceptedForHisManyFriendsStaysAndTheReasonIsTold) {
  Enter({.data = Person(kAnn)}, [](Game& game) {
    AddStranger(game, kBen, "Ben");
    UserGameFriendsData bens;
    for (int friendNo = 1000; friendNo < 1200; ++friendNo)
      bens.gameFriends.push_back({Concat(friendNo), Concat(friendNo)});
    Store(kBen, bens);
    Ask(kBen, kAnn);
    game.Until("the notice", [&] { return game.Find("friendRequest"); });
    game.Advance(0.5);
    game.Tap("friendRequest/accept");
    ExpectToast(game, "friends.crowded");
    OpenPlaymates(game);
    game.Tap("asking/accept");
    ExpectToast(game, "friends.crowded");
    EXPECT_TRUE(game.Find("asking/accept"));
  });
}

TEST(FriendsScreens, TheRankingsLeadToAFriendsProfileAndToTheTeamSearch) {
  Enter({.data = Person(kAnn)}, [](Game& game) {
    Befriend(kAnn, Village::kNeighbour);
    game.Advance(0.5);
    OpenPlaymates(game);
    game.Tap("mates/profile");
    game.UntilPopup("AboutUserPopup");
    game.Advance(0.6);
    game.Back();
    game.Tap("suggested/profile");
    game.UntilPopup("NewAboutProfilePopup");
    game.Advance(0.6);
    game.Back();
    game.Advance(0.6);
    // A suggested player who has become a friend meanwhile must disappear from the list.
    Befriend(kAnn, ListedIn(game, "suggested").at(0), "2601011200000012346");
    game.Until("the second friend", [&] { return game.Text("matesHeading/count") == "2/200"; });
    EXPECT_EQ(game.Text("suggested/heading/count"), "4/5");

    // One wrong press must not delete a friend and the chat with them.
    game.Tap("mates/chat");
    game.UntilPopup("GameFriendChatPopUpController");
    game.Tap("friendFace");
    game.UntilPopup("NewAboutProfilePopup");
    game.Tap("removeFriend");
    game.Tap("ConfirmationPopUp/no");
    game.Advance(1);
    EXPECT_EQ(FriendsOf(kAnn).gameFriends.size(), 2u);
    game.Tap("removeFriend");
    game.Tap("ConfirmationPopUp/yes");
    game.Until("one friend less", [] { return FriendsOf(kAnn).gameFriends.size() == 1; });
    game.Tap("NewAboutProfilePopup/panel/close");
    game.Advance(1);
    game.Tap("LeaderBoardPopup/teamsTab");
    game.Tap("findTeam");
    game.UntilPopup("SearchTeamPopup");
    game.Advance(1);
    EXPECT_GT(game.Find("SearchTeamPopup")->GetFirstBelow<List>()->Count(), 0);
    game.Tap("SearchTeamPopup/panel/close");
    game.Advance(0.5);
    EXPECT_TRUE(game.IsPopupOpen("LeaderBoardPopup") && !game.IsPopupOpen("SearchTeamPopup"));
  });
}

TEST(FriendsScreens, AGuestIsPaidForEachInvitationThatGoesOutAndIsOfferedTheSignIn) {
  Play({.data = Player().Level(25).Coins(500)}, [](Game& game) {
    LevelRoad::GoHome(game);
    OpenPlaymates(game);
    const auto share = [&](const std::string& button, const std::string& answer = "copy") {
      StandIns::AnswerNext("Sharing.Share", answer);
      game.Tap(button);
      game.Advance(1);
    };
    for (int opening = 0; opening < 2; ++opening) {
      game.Tap("inviteFriends");
      share("InvitePopupController/invite");
      EXPECT_TRUE(game.Shows("Thank you! You got 10 coins!"));
      game.TapAt(game.PointOf("InvitePopupController/invite"));
      game.Back();
      game.Advance(0.5);
    }
    game.Tap("inviteFriends");
    share("InvitePopupController/invite", "cancel");
    game.Back();
    game.Advance(0.5);
    game.Tap("spreadTheWord");
    share("messenger");
    EXPECT_EQ(game.Prefs().GetInt(DBKeys::CoinStorage), 520);
    EXPECT_EQ(std::ranges::count(game.Recorded(), "Sharing.Share", &DeviceCall::name), 4);
    game.Back();

    EXPECT_FALSE(game.Find("socialTab")) << "nobody can connect";
    game.Tap("guest/signIn");
    game.UntilPopup("FBLoginPopUp");
    game.Back();
    game.Advance(1);
    game.Back();
    game.UntilShows("520");
  });
}

TEST(FriendsScreens, TheRequestOfADeletedAccountGoesAsSoonAsThatIsKnown) {
  const SharedCloud cloud;
  Enter(cloud.On("ben", Person(kBen)), [](Game& game) {
    AddStranger(game, kAnn, "Ann");
    Manager().SendFriendRequest(kAnn);
    // The deletion of Ben's account was interrupted after his public record was deleted.
    Village::Operator().At(Village::PathOf(kBen)).Delete();
    game.Advance(1);
    ASSERT_EQ(FriendsOf(kAnn).gameFriendRequests.size(), 1u);
  });
  Enter(cloud.On("ann", Person(kAnn)), [](Game& game) {
    OpenPlaymates(game);
    EXPECT_FALSE(game.Find("friendsTab/requests"));
    EXPECT_TRUE(FriendsOf(kAnn).gameFriendRequests.empty());

    game.Cloud().FailNext("Get", 9).FailNext("Listen", 2);
    Store(kAnn, {.gameFriendRequests = {{"70", kAnn}, {"", kAnn}, {"a/b", kAnn}}});
    game.Until("the database answers", [] { return FriendsOf(kAnn).gameFriendRequests.empty(); });
  });
}

TEST(FriendsScreens, AVandalsRecordSpoilsNoList) {
  Enter({.data = Person(kAnn)}, [](Game& game) {
    for (const char* const id : {"70", "71"}) Social::AddVandal(game, id, "no/team");
    Befriend(kAnn, "70");
    Ask("71", kAnn);
    game.Until("the notice", [&] { return game.Find("friendRequest"); });
    EXPECT_LT(game.Text("senderName").size(), 30u);
    EXPECT_LT(InboxHandler::instance->inboxMessages.back().messageText.size(), 200u);
    OpenPlaymates(game);
    Social::ExpectUnspoilt(game);
    for (const char* const popup : {kFindPopup, kInvitePopup}) {
      PopupManager::Instance->Show(popup);
      Social::ExpectUnspoilt(game);
      game.Back();
    }
  });
}

TEST(FriendsScreens, TheInvitationPromisesNoRewardAndAStreakIsShared) {
  Enter({.data = Person(kAnn).With("StreakCount", 7)}, [](Game& game) {
    OpenPlaymates(game);
    const Image& icon = *game.Find("spreadTheWord/icon")->Get<Image>();
    EXPECT_EQ(icon.GetSprite()->name, "icon/share") << "a gift on the button would promise one";
    game.Tap("spreadTheWord");
    game.Tap("FacebookInvitePanel/info");
    game.UntilShows("add each other on the Friends tab");

    StandIns::AnswerNext("Sharing.Share", "copy");
    InviteFriendsNativeShare::ShareStreakScoreWithFriendsThroughNativeShare();
    EXPECT_THAT(game.Recorded().back().details, testing::HasSubstr("7 levels in a row"));
  });
}

TEST(FriendsScreens, ConnectingInTheEditorStoresTheDate) {
  Enter({.data = Person(kAnn)}, [](Game& game) {
    System::SetDevelopmentBuild(true);
    OpenPlaymates(game);
    game.Tap("socialTab");
    SPrefs::DeleteKey(DBKeys::LoggedInDate);
    game.Tap("connect");
    game.Advance(0.5);
    EXPECT_TRUE(game.Prefs().Has(DBKeys::LoggedInDate));
    EXPECT_FALSE(game.Find("connect"));
  });
}

TEST(FriendsScreens, TheTeamChatIsNeverAnEventThatStarts) {
  Play({.data = Player().Level(12)}, [](Game& game) {
    GameSteps::GoHome(game);
    ASSERT_TRUE(TeamChatInitilizer::instance);
    EXPECT_FALSE(TeamChatInitilizer::instance->IsEventAvailable());
  });
}

}  // namespace
