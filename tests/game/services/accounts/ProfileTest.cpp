#include "engine/device/System.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/web/FakeWeb.h"
#include "game/ports/FriendsPort.h"
#include "game/services/accounts/profile/NewAboutProfilePopup.h"
#include "game/services/accounts/profile/NewProfilePicScript.h"
#include "game/services/accounts/profile/ProfilePictureController.h"
#include "tests/game/services/accounts/Village.h"

namespace Village {
namespace {

constexpr char kOnePixelPng[] =
    "\x89\x50\x4e\x47\x0d\x0a\x1a\x0a\x00\x00\x00\x0d\x49\x48\x44\x52\x00\x00\x00\x01\x00\x00\x00\x01\x08"
    "\x02\x00\x00\x00\x90\x77\x53\xde\x00\x00\x00\x0c\x49\x44\x41\x54\x78\x9c\x63\xf8\xdf\xc0\x00\x00\x04"
    "\x01\x01\x80\xc5\x2a\x18\x5d\x00\x00\x00\x00\x49\x45\x4e\x44\xae\x42\x60\x82";

struct Friends final : Tracked, FriendsPort {
  Friends() { StandIn(this); }
  bool isInitialized() const override { return true; }
  bool HasRequestTo(const std::string& userId) const override { return asked == userId; }
  Promise<bool> SendFriendRequest(const std::string& userId) override {
    asked += userId;
    return Promise<bool>::Done(true);
  }
  std::string asked;
};

TEST(Profile, ThePlayerOpensHisOwnAndFromThereAVisitors) {
  const auto body = [](Game& game) {
    Write(game, "57", {{"ViewedUsers", "90000001,57, 90000001"}, {"TeamID", kTeam}, {"ReachLevel", 3}});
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

    // After this device has read the visitor's record, the visitor has played on, and somebody has viewed their
    // profile.
    Operator().At(PathOf(kNeighbour)).Update({{"ReachLevel", 999}, {"ViewedUsers", "157"}});
    game.Step(4);
    Fields wanted = game.Cloud().Peek(PathOf(kNeighbour)).GetFields();
    wanted["ViewedUsers"] = "157,57";
    AllUsers::GetUserDetail(kNeighbour)->TeamID = "a team that isn't loaded";
    game.Tap("views");
    game.Tap("viewer0");
    game.UntilShows("TeaAtFour");
    EXPECT_FALSE(game.Find("teamName")) << "it would be the first player's team";
    EXPECT_FALSE(game.Shows("Cards found")) << "this game has none";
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
    game.UntilShows("connection!");
    EXPECT_FALSE(game.IsPopupOpen("NewAboutProfilePopup"));
  };
  Enter(SignedIn(), body, true);
}

TEST(Profile, ALatePhotoIsKeptButNotShownBesideAnotherPlayer) {
  Enter(SignedIn(), [](Game& game) {
    game.Web()
        .ServeText("https://photos.accounts.example/", std::string(kOnePixelPng, sizeof kOnePixelPng - 1))
        .SetDelay(1);
    const auto player = [](std::string id, std::string photo) {
      const auto user = std::make_shared<LBUserDetail>(id, id, "", false, "", 1, 1, "", 0, 0, 0, 0, true);
      user->GoogleProfileUrl = photo;
      AllUsers::AddOrUpdateUserToAllUser(user);
      return user;
    };
    game.Web().ForgetRequested();
    const UserPtr ann = player("ann", "https://photos.accounts.example/ann.png");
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

    game.SetOnline(false);
    widget.Get<ProfilePictureController>()->SetData(player("cleo", "https://photos.accounts.example/cleo.png"));
    game.Advance(2);
    EXPECT_FALSE(game.Find("photo/picture"));
    game.SetOnline(true);
    game.Advance(2);
    EXPECT_TRUE(game.Find("photo/picture"));
  });
}

TEST(Profile, AStrangersPhotoIsFetchedFromAProviderAloneAndIsSmall) {
  Enter(SignedIn(), [](Game& game) {
    const std::string good = "https://photos.accounts.example/large";
    game.Web()
        .ServeText("https://photos.accounts.example/", Picture(1000, 500, Color::White()).ToPng())
        .ServeText("https://photos.accounts.example/huge", Picture(8000, 1000, Color::White()).ToPng());
    GameObject& widget = *GameObject::Spawn("community/avatar", Scenes::Find("MainCanvas"));
    NewProfilePicScript& photo = *widget.GetBelow<NewProfilePicScript>(true).front();
    const auto look = [&](const std::string& address) {
      game.Web().ForgetRequested();
      photo.LoadImageUsingTask(address);
      game.Advance(1);
      return game.Web().Requested().size();
    };
    for (const char* const address :
         {"http://photos.accounts.example/me", "https://127.0.0.1/", "http://localhost:8750/", "https://evil.test/me",
          "https://photos.accounts.example.evil.test/", "https://photos.accounts.example@evil.test/",
          "file:///etc/hostname"})
      EXPECT_EQ(look(address), 0u) << address;
    EXPECT_EQ(look("https://photos.accounts.example/huge"), 1u);
    EXPECT_FALSE(NewProfilePicScript::HasInCache("https://photos.accounts.example/huge"));
    EXPECT_EQ(look(good), 1u);
    ASSERT_TRUE(NewProfilePicScript::HasInCache(good));
    EXPECT_EQ(NewProfilePicScript::GetCacheSprite(good)->size, Vec2(256, 128));
    for (int i = 0; i < 200; ++i) NewProfilePicScript::StoreCacheSprite(Concat(i), nullptr);
    EXPECT_FALSE(NewProfilePicScript::HasInCache(good));
  });
}

TEST(Profile, HisOwnPhotoShowsAlsoWhereHeStartsWithoutANetwork) {
  const DataFolder data = SignedIn().With("GoogleProfileUrl", "https://photos.accounts.example/me.png");
  for (const bool isOnline : {true, false}) {
    Play({.data = data}, [&](Game& game) {
      game.Web().ServeText("https://photos.accounts.example/", std::string(kOnePixelPng, sizeof kOnePixelPng - 1));
      game.SetOnline(isOnline);
      GameSteps::GoHome(game);
      game.Advance(2);
      EXPECT_TRUE(game.Find("profile/photo/picture")) << isOnline;
    });
  }
}

}  // namespace
}  // namespace Village
