/*
 * Most of these tests play a game from the home screen, open the team window or the leaderboard,
 * and check which tabs, popups and saved values result, also after a lost network or a change of
 * team made directly on the cloud. Several open the same window twice, since what the first visit
 * leaves behind must not spoil the second. The controllers are reached through static pointers
 * such as LBPopupManager::THIS, so the window has to be open before they are used. The tests of
 * PopupView and LoadingScreen build their objects by hand instead.
 */
#include <set>

#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Terms.h"
#include "game/services/accounts/players/LeaderBoardDelegates.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/services/accounts/teams/CurrentTeam.h"
#include "game/services/accounts/teams/InitializeUserData.h"
#include "game/services/accounts/teams/TeamModuleScriptable.h"
#include "game/shell/popups/PopupManager.h"
#include "game/social/community/CommunityPopupCotroller.h"
#include "game/social/community/CommunityTabController.h"
#include "game/social/community/LBPopupManager.h"
#include "game/social/community/LeaderBoardNewPopupController.h"
#include "game/social/community/LoadingScreen.h"
#include "game/social/community/PopupView.h"
#include "tests/game/social/chat/Chat.h"
#include "tools/driver/GameSteps.h"

namespace {

// Call it only after the window was opened, as it goes through the controller's instance. A player
// without a team starts on 0, a member of a team on 3, the chat.
int OpenTab() { return CommunityTabController::instance->CurrentOpenSideTab; }

TEST(Community, OpensOnTheTeamTabAndForAMemberOnTheChat) {
  Social::Enter({.data = Social::Member()}, [](Game& game) {
    Social::OpenCommunity(game);
    EXPECT_EQ(OpenTab(), 0);
    EXPECT_TRUE(game.Find("createTab") && game.Find("findTab") && !game.Find("chatTab"));

    // The player joins while the window is open, so the tabs must change in place: "createTab"
    // gives way to "myTeamTab" and "chatTab".
    Social::PutIntoTeam(game);
    EXPECT_TRUE(game.Find("myTeamTab") && game.Find("chatTab") && !game.Find("createTab") &&
                !Scenes::Find("founderView"));
    // An open chat listens to changes of the team too. So it must be open in both counts.
    game.Tap("chatTab");
    const int listeners = LeaderBoardTeamDelegates::onUpdateTeam.Count();
    game.Tap("CommunityPopupCotroller/close");
    game.Advance(0.5);
    Social::OpenCommunity(game);
    EXPECT_EQ(OpenTab(), 3);
    EXPECT_EQ(game.Text("teamCard/teamName"), CurrentTeam::Team()->TeamName);
    EXPECT_EQ(game.Text("teamCard/online"), Concat("Online: 1/", CurrentTeam::Team()->Member));
    // A closed window that kept its listener would raise the count with each opening.
    EXPECT_LE(LeaderBoardTeamDelegates::onUpdateTeam.Count(), listeners);

    game.SetInBackground(true);
    // The network goes while the game is in the background, so the loss is noticed on the return,
    // which also closes the window.
    game.SetOnline(false);
    game.SetInBackground(false);
    game.UntilShows("No internet");
    EXPECT_FALSE(game.IsPopupOpen("CommunityPopupCotroller"));
  });
}

TEST(Community, ABeginnerFindsLocksAndAGuestTheWayToSignIn) {
  Play({.data = Player().Level(10).With("UserUniqueIDForDataSave", "57")}, [](Game& game) {
    LevelRoad::GoHome(game);
    game.Advance(0.5);
    EXPECT_FALSE(LBPopupManager::THIS || game.Find("post"));
    EXPECT_FALSE(Scenes::Find("dockRanking"));
    // The dock has no ranking button at level 10, so the click is called directly to reach the
    // notice.
    game.Get<TeamChatGenerator>()->RankingClick();
    game.UntilShows("Unlocks at level 11");

    // The picture is taken before the first visit, while LBPopupManager does not exist yet, and
    // compared with icon 0 once the window is open.
    const SpritePtr badge = game.Find("team/icon")->Get<Image>()->ShownSprite();
    game.Tap("team");
    game.UntilShows("Teams open at level 11!");
    EXPECT_EQ(badge, APIHandler::THIS->teamModuleScriptable->GetTeamIcon(0)) << "the button looks as after the visit";
    EXPECT_TRUE(LBPopupManager::THIS && game.Find("lockedTab"));
    EXPECT_FALSE(game.Find("createTab") || game.Find("findTab") || game.Find("chatTab") || game.Find("myTeamTab"));
    // The guest's id comes from "UserUniqueIDForDataSave", the value given to the player above.
    EXPECT_EQ(game.Prefs().GetText("Login_UserID"), "57");
    game.Tap("worldTab");
    EXPECT_FALSE(Scenes::Find("worldPanel"));
    game.Tap("signInBlock/signIn");
    game.UntilPopup("MiniLoginPopup");
  });
  // At level 12 the tabs are open to a guest too, and he is stopped only when he tries to join a
  // team.
  Play({.data = Player().Level(12)}, [](Game& game) {
    LevelRoad::GoHome(game);
    game.Advance(0.5);
    game.Tap("team");
    game.Tap("findTab");
    game.Tap("content/join-row");
    game.UntilShows(Terms::Get("Please log-In first!"));
  });
}

TEST(Community, BelowLevelElevenTheMailboxIsLockedAlsoForWhoIsSignedIn) {
  // The two levels lie on both sides of the limit: 10 gets the notice and the test ends there, 11
  // gets the mailbox.
  for (const int level : {10, 11}) {
    Play({.data = Social::Member().Level(level)}, [&](Game& game) {
      LevelRoad::GoHome(game);
      game.Advance(1);
      game.Tap("settings");
      game.Tap("settings/post");
      if (level < 11) return game.UntilShows("Unlocks at level 11");
      game.UntilPopup("LifeSendGetManager");
    });
  }
}

TEST(Community, TheHudKeepsTheTeamsBadge) {
  // Both games below use this data, so the second one starts with the badge that the first one
  // saved.
  const DataFolder data = Social::Member();
  Social::Enter({.data = data}, [](Game& game) {
    Social::OpenCommunity(game);
    Social::PutIntoTeam(game, "80000002");
    game.Back();
    // The default of -1 keeps a missing key from passing as icon 0.
    EXPECT_EQ(game.Prefs().GetInt("TeamIconKey", -1), CurrentTeam::Team()->TeamIcon);
    // The team is taken away on the cloud, not through the window. The game has to notice it by
    // itself, delete the key and show icon 0 again.
    Village::Operator().At(Village::PathOf(CurrentUser::User()->ID)).Update({{"TeamID", ""}});
    game.Until("no badge", [&] { return !game.Prefs().Has("TeamIconKey"); });
    EXPECT_EQ(Scenes::Find("team/icon")->Get<Image>()->ShownSprite(),
              APIHandler::THIS->teamModuleScriptable->GetTeamIcon(0));
    Social::PutIntoTeam(game, "80000002");
    EXPECT_EQ(game.Prefs().GetInt("TeamIconKey", -1), CurrentTeam::Team()->TeamIcon) << "taken in while at home";
  });
  Play({.data = data}, [](Game& game) {
    LevelRoad::GoHome(game);
    game.Advance(0.5);
    EXPECT_EQ(game.Find("team/icon")->Get<Image>()->ShownSprite(),
              APIHandler::THIS->teamModuleScriptable->GetTeamIcon(game.Prefs().GetInt("TeamIconKey")));
    game.SetOnline(false);
    game.Tap("team");
    game.UntilPopup("NoInternetPopUp");
  });
}

TEST(Community, TheRankingsOfferGoesOnAtTheNextVisit) {
  Social::Enter({.data = Social::Member()}, [](Game& game) {
    // Gives the name of the offer's view that is showing, or an empty text if none of the six is
    // found.
    const auto offer = [&] {
      for (const char* const view :
           {"harvestView", "endlessView", "wheelView", "fortuneView", "starterView", "passView"}) {
        if (game.Find(Concat("offer/", view))) return std::string(view);
      }
      return std::string();
    };
    for (int visit = 0; visit < 2; ++visit) {
      game.Tap("dockRanking");
      game.UntilPopup("LeaderBoardPopup");
      game.Advance(1);
      std::set<std::string> seen;
      // Eighty seconds are watched on each visit. The set drops repeats, so more than one entry
      // means that the offer changed. On the second visit this fails if closing the popup stopped
      // the change for good.
      for (int round = 0; round < 8; ++round, game.Advance(10)) seen.insert(offer());
      EXPECT_GT(seen.size(), 1u) << visit;
      game.Back();
      game.Advance(1);
    }
  });
}

// The window may close while another popup lies over it, for example when the player returns from another app without a
// network.
TEST(Community, AWindowThatClosesIsItselfAndNotWhatLiesOverIt) {
  Chat::Enter([](Game& game) {
    game.Tap("stickers");
    game.UntilPopup("ChooseStickerPopup");
    // The window is closed through its controller, because the sticker popup lies over it. Closing
    // whatever is on top would remove the wrong one.
    CommunityPopupCotroller::THIS->CloseClick();
    game.Advance(1);
    EXPECT_EQ(GameSteps::OpenPopups(), std::vector<std::string>{"ChooseStickerPopup"});
    game.Back();
    // The window must also open again and react to taps after it was closed from below.
    Social::OpenCommunity(game);
    game.Tap("teamInfo");
    game.UntilPopup("AboutJoinTeamPopup");
  });
}

TEST(Community, ASwitchClosesAllButTheBottomPopupAndALaterOneWins) {
  Social::Enter({.data = Social::Member()}, [](Game& game) {
    Social::OpenCommunity(game);
    game.Get<PopupManager>()->Show("SettingsPopup");
    LBPopupManager::THIS->i_BtnClick();
    EXPECT_TRUE(game.IsPopupOpen("LBInfoPopup"));
    game.Advance(0.5);
    // Two switches are asked for in a row. Each has to close the popups above the bottom one
    // first, so after 0.3 seconds the mailbox is not open yet. In the end only the later request
    // has opened its popup, and the settings and the info popup are gone.
    LBPopupManager::THIS->EditProfileOn();
    LBPopupManager::THIS->MailBoxPanelOn();
    game.Advance(0.3);
    EXPECT_FALSE(game.IsPopupOpen("LifeSendGetManager"));
    game.Advance(1);
    EXPECT_EQ(GameSteps::OpenPopups(), (std::vector<std::string>{"CommunityPopupCotroller", "LifeSendGetManager"}));

    CommunityPopupCotroller::THIS->LoadingActivate(30);
    // The shorter time must win over the 30 given before, or the loading would still be active
    // after 1.2 seconds.
    CommunityPopupCotroller::THIS->CheckLoadingDeActivate(0.5f);
    game.Advance(1.2);
    EXPECT_FALSE(CommunityPopupCotroller::THIS->CheckLoadingActive());
  });
}

TEST(Community, TheLeaderboardOpensOnTheWorldsPlayersEachTime) {
  Play({.data = Social::Member()}, [](Game& game) {
    LevelRoad::GoHome(game);
    // The first round ends on the friends' tab with the local scope chosen. The second must start
    // on the world's players all the same.
    for (int opening = 0; opening < 2; ++opening) {
      game.Tap("dockRanking");
      game.Until("the lists", APIHandler::IsLoadedUsersAndTeams);
      game.Advance(1);
      EXPECT_TRUE(Scenes::Find("playersWorld") && !Scenes::Find("playersLocal"));
      game.SetOnline(false);
      game.Tap("teamsTab");
      game.UntilShows("Please check your internet connection!");
      EXPECT_FALSE(game.Find("teamsWorld/first/figure"));
      game.SetOnline(true);
      // The teams arrive once the network is back, without another tap on the tab.
      game.Until("the teams", [&] { return game.Find("teamsWorld/first/figure"); });
      EXPECT_FALSE(game.Find("teamsWorld/nothing"));
      game.Tap("scopes/local");
      EXPECT_TRUE(Scenes::Find("teamsLocal") && !Scenes::Find("teamsWorld") && !Scenes::Find("playersWorld"));
      game.Tap("friendsTab");
      EXPECT_FALSE(game.Find("LeaderBoardPopup/scopes"));
      game.Back();
      game.Advance(0.5);
      // The instance must be gone after closing, so that the next opening does not work with the
      // old controller.
      EXPECT_FALSE(LeaderBoardNewPopupController::instance);
    }
  });
}

TEST(Community, TheLeaderboardsOfferOpensOverItAndLeadsBack) {
  Play({.data = Social::Member().Level(45)}, [](Game& game) {
    GameSteps::GoHome(game);
    // Popups may come up at home one after another, so they are closed until none follows. Only
    // then does a count of two further down mean the leaderboard and its offer.
    for (game.Advance(2); !GameSteps::OpenPopups().empty(); game.Advance(1))
      game.Get<PopupManager>()->HideActivePopup();
    game.Tap("dockRanking");
    game.Until("the lists", APIHandler::IsLoadedUsersAndTeams);
    game.Advance(1);
    game.Tap("LeaderBoardPopup/offer/swing");
    game.Until("the offer", [] { return GameSteps::OpenPopups().size() == 2; });
    game.Advance(2);
    game.Back();
    game.Advance(1);
    EXPECT_EQ(GameSteps::OpenPopups(), std::vector<std::string>{"LeaderBoardPopup"});
    game.Tap("teamsTab");
  });
}

TEST(PopupView, ItsBodyEntersAndLeavesAsItsMotionSays) {
  using enum PopupView::SelectPopupAnimation;
  // Start values are checked after PopupInitilized, the rest scale after showing, and the end
  // values after hiding. MoveLeftToRight, for example, enters from -3000 and leaves at 3000 with
  // its scale unchanged, while Scale grows from 0 to 0.7 and shrinks back to 0. None starts at 0.7
  // but rests at 1.
  const struct {
    PopupView::SelectPopupAnimation motion;
    float startX, startScale, restScale, endX, endScale;
  } cases[] = {{Scale, 0, 0, 0.7f, 0, 0},
               {MoveLeftToRight, -3000, 0.7f, 0.7f, 3000, 0.7f},
               {Fade, 0, 0.7f, 0.7f, 0, 0.7f},
               {None, 0, 0.7f, 1, 0, 1}};
  Play({.open = "PopupStage"}, [&](Game& game) {
    game.Step();
    for (const auto& expected : cases) {
      auto& view = GameObject::Create("view").Add<PopupView>();
      GameObject& body = GameObject::Create("body", &view.Object());
      // Popup, Background and the motion have to be set before PopupInitilized, which places the
      // body according to them.
      view.Popup = &body;
      view.Background = &GameObject::Create("background", &view.Object());
      view.Background->Add<Group>();
      view.popupAnim = expected.motion;
      view.PopupInitilized();
      EXPECT_EQ(body.LocalPosition().x, expected.startX);
      EXPECT_EQ(body.LocalScale().x, expected.startScale);
      view.ShowPopup();
      // A second call while the popup is already entering must not change where it comes to rest.
      view.ShowPopup();
      game.Advance(1);
      EXPECT_NEAR(body.LocalScale().x, expected.restScale, 0.001);
      view.HidePopup();
      game.Advance(0.5);
      EXPECT_NEAR(body.LocalPosition().x, expected.endX, 0.1);
      EXPECT_NEAR(body.LocalScale().x, expected.endScale, 0.001);
      EXPECT_FALSE(view.Object().IsActive());
    }
  });
}

TEST(TeamModule, KnowsPlayersAndTeamsSoonAfterTheStart) {
  Play({.data = Social::Member()}, [](Game& game) {
    int loads = 0;
    Tracked self;
    // The listener is added before going home, so that no load is missed. Only a report of true
    // adds one, and the half second at the end would reveal a second load.
    InitializeUserData::UserDataLoaded.Add(&self, [&](bool loaded) { loads += loaded; });
    LevelRoad::GoHome(game);
    game.Until("players and teams", APIHandler::IsLoadedUsersAndTeams);
    game.Advance(0.5);
    EXPECT_EQ(loads, 1);
  });
}

TEST(LoadingScreen, StaysTenSecondsEachTime) {
  Play({.data = Player()}, [](Game& game) {
    LevelRoad::GoHome(game);
    GameObject& overlay = GameObject::Create("overlay");
    overlay.Add<Group>();
    overlay.Add<LoadingScreen>();
    // The screen must still stand after 10.5 seconds and be gone after 11. The second round shows
    // that the time starts anew whenever the object is activated again.
    for (int showing = 0; showing < 2; ++showing) {
      overlay.SetActive(true);
      game.Advance(10.5);
      EXPECT_TRUE(overlay.IsActive());
      game.Advance(0.5);
      EXPECT_FALSE(overlay.IsActive());
    }
  });
}

TEST(TeamModule, MadeUpTeamsHaveOwnIdsAndAgreeWithTheirPlayers) {
  Social::Enter({.data = Social::Member()}, [](Game&) {
    TeamModuleScriptable& module = *APIHandler::THIS->teamModuleScriptable;
    // Numbers outside the list, here 25 and -1, fall back to the first picture.
    EXPECT_EQ(module.GetTeamIcon(25), module.TeamIconList[0]);
    EXPECT_EQ(module.GetFrameSprite(-1), module.AvtarFrameList[0]);
    // From these words only one "Ann" remains: "Al" is left out, and the repeated name is taken
    // once.
    module.NameTextFile = "Al Ann\nAnn";
    module.GenerateNameList();
    EXPECT_EQ(module.NameList, std::vector<std::string>{"Ann"});
    module.TestUsersGenerator();
    module.GenerateDummyTeams();
    // With an empty list the loop below would check nothing and still pass.
    ASSERT_FALSE(module.AllTeamList.empty());
    for (const TeamPtr& team : module.AllTeamList) {
      // The id must be known to the module as taken, yet must not belong to a team in AllTeams.
      EXPECT_TRUE(module.CheckUserIdIsExist(team->TeamID) && !AllTeams::GetTeamDetail(team->TeamID));
      // The team's member number has to equal the count of made-up players who carry its id.
      EXPECT_EQ(std::ranges::count(module.AllUserList, team->TeamID, &LBUserDetail::TeamID), team->Member);
    }
  });
}

}  // namespace
