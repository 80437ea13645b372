#include "engine/device/System.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/web/StagedWeb.h"
#include "game/ports/FriendsPort.h"
#include "game/services/accounts/profile/NewAboutProfilePopup.h"
#include "game/services/accounts/profile/NewProfilePicScript.h"
#include "game/services/accounts/profile/ProfilePictureController.h"
#include "tests/game/services/accounts/Village.h"

namespace Village {
namespace {

struct Friends final : Tracked, FriendsPort {
  Friends() { StandIn(this); }
  bool isInitialized() const override { return true; }
  void SendFriendRequest(const std::string& userId) override { asked += userId; }
  std::string asked;
};

TEST(Profile, ThePlayerOpensHisOwnAndFromThereAVisitors) {
  const auto body = [](Game& game) {
    Write(game, "57", {{"ViewedUsers", "90000001,57, 90000001"}, {"TeamID", kTeam}});
    LoadRecord(game);
    Friends friends;
    game.Tap("hud/profile");
    game.Tap("menu/avatar");
    game.UntilPopup("NewAboutProfilePopup");
    game.UntilQuiet();
    EXPECT_EQ(game.Text("profileName"), "Annabel");
    EXPECT_EQ(game.Text("levelsWon"), "2");
    EXPECT_EQ(game.Text("rooms/number"), "---");
    EXPECT_EQ(game.Text("teamName"), "Bun Voyage");
    EXPECT_EQ(game.Text("viewCount"), "1");
    EXPECT_FALSE(game.Find("addFriend"));
    game.Tap("copy");
    EXPECT_EQ(System::Current().Clipboard(), "57");

    // The visitor has played on, and has had a visitor of his own, since this device read his record.
    game.Cloud().Other(kNeighbour).At(PathOf(kNeighbour)).Update({{"ReachLevel", 999}, {"ViewedUsers", "157"}});
    game.Step(4);
    Fields wanted = game.Cloud().Peek(PathOf(kNeighbour)).GetFields();
    wanted["ViewedUsers"] = "157,57";
    game.Tap("views");
    game.Tap("viewer0");
    game.UntilShows("TeaAtFour");
    game.Tap("addFriend");
    EXPECT_EQ(friends.asked, kNeighbour);
    EXPECT_FALSE(game.Find("views") || game.Find("addFriend"));
    NewAboutProfilePopup::instance->Reload();
    game.Step(4);
    EXPECT_TRUE(game.Cloud().Peek(PathOf(kNeighbour)).GetFields() == wanted);

    game.Back();
    game.UntilQuiet();
    game.SetOnline(false);
    game.Tap("menu/avatar");
    game.UntilShows("Connection!");
    EXPECT_FALSE(game.IsPopupOpen("NewAboutProfilePopup"));
  };
  Enter(SignedIn(), body, true);
}

TEST(Profile, ALatePhotoIsKeptButNotShownBesideAnotherPlayer) {
  Enter(SignedIn(), [](Game& game) {
    game.Web().Serve("https://photos.test/", "build/server").SetDelay(1);
    const auto player = [](std::string id, std::string photo) {
      const auto user = std::make_shared<LBUserDetail>(id, id, "", false, "", 1, 1, "", 0, 0, 0, 0, true);
      user->GoogleProfileUrl = photo;
      AllUsers::AddOrUpdateUserToAllUser(user);
      return user;
    };
    const UserPtr ann = player("ann", "https://photos.test/PHOTO");
    GameObject& widget = *GameObject::Spawn("community/avatar", Scenes::Find("MainCanvas"));
    widget.Get<ProfilePictureController>()->SetData(ann);
    widget.Get<ProfilePictureController>()->SetData(player("bob", "file:///etc/hostname"));
    game.Advance(2);
    EXPECT_TRUE(NewProfilePicScript::HasInCache(ann->GoogleProfileUrl));
    EXPECT_FALSE(game.Find("photo/picture"));
    widget.Get<ProfilePictureController>()->SetData(ann);
    game.Step();
    EXPECT_TRUE(game.Find("photo/picture"));
    EXPECT_EQ(game.Web().Requested().size(), 1u);
  });
}

}  // namespace
}  // namespace Village
