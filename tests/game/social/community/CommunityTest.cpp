#include "engine/objects/Strings.h"
#include "game/services/accounts/players/LeaderBoardDelegates.h"
#include "game/services/accounts/teams/CurrentTeam.h"
#include "game/social/community/CommunityTabController.h"
#include "tests/game/social/Social.h"

namespace {

int OpenTab() { return CommunityTabController::instance->CurrentOpenSideTab; }

TEST(Community, OpensOnTheTeamTabAndForAMemberOnTheChat) {
  Social::Enter({.data = Social::Member()}, [](Game& game) {
    Social::OpenCommunity(game);
    EXPECT_EQ(OpenTab(), 0);
    EXPECT_TRUE(game.Find("createTab") && game.Find("findTab") && !game.Find("chatTab"));

    Social::PutIntoTeam(game);
    EXPECT_TRUE(game.Find("myTeamTab") && game.Find("chatTab") && !game.Find("createTab") && !game.Find("founderView"));
    const int listeners = LeaderBoardTeamDelegates::onUpdateTeam.Count();
    game.Tap("CommunityPopupCotroller/close");
    game.Advance(0.5);
    Social::OpenCommunity(game);
    EXPECT_EQ(OpenTab(), 3);
    EXPECT_EQ(game.Text("teamCard/teamName"), CurrentTeam::Team()->TeamName);
    EXPECT_EQ(game.Text("teamCard/online"), Concat("Online: 1/", CurrentTeam::Team()->Member));
    EXPECT_LE(LeaderBoardTeamDelegates::onUpdateTeam.Count(), listeners);

    game.SetInBackground(true);
    game.SetOnline(false);
    game.SetInBackground(false);
    game.UntilShows("No Internet");
    EXPECT_FALSE(game.IsPopupOpen("CommunityPopupCotroller"));
  });
}

}  // namespace
