#include "engine/cloud/Document.h"
#include "engine/draw/Sprite.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Terms.h"
#include "game/ports/CommunityPort.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/shell/popups/GamePopup.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/screens/StoredProfile.h"
#include "game/social/community/LBPopupManager.h"
#include "game/social/community/TeamChatGenerator.h"
#include "game/social/profile/ProfileEditor.h"
#include "game/social/profile/ProfilePictureLinkProvider.h"
#include "game/social/profile/SelectBlock.h"
#include "game/social/shelf/ProfileBtnClickScript.h"
#include "game/social/shelf/SpinWheelJackpot.h"
#include "tests/game/social/Social.h"
#include "tools/driver/GameSteps.h"

namespace {

void ChooseFemaleLeo(Game& game) {
  game.Find("choices/gender")->Get<Dropdown>()->SetValue(2);
  game.Find("choices/zodiac")->Get<Dropdown>()->SetValue(6);
}

TEST(ProfileEditor, WhatIsSavedInAnyLanguageReachesTheRecord) {
  Social::Enter({.data = Social::Member().Level(45), .language = "de"}, [](Game& game) {
    CommunityPort::Get().OpenAboutProfilePopup(nullptr);
    game.Tap("NewAboutProfilePopup/edit");
    game.Tap("avatar4");
    game.Tap("avatar5");
    game.UntilShows("Level 51");
    game.Tap("framesTab");
    game.Tap("frame3");
    game.Tap("nameInput");
    game.Type("seed \n");
    ChooseFemaleLeo(game);
    game.Tap("save");
    game.Advance(1);
    const Document record = game.Cloud().Peek(Village::PathOf("57"));
    const Fields expected = {
        {"AvtarPic", 4}, {"AvtarFrame", 3}, {"Gender", "Female"}, {"ZodiacSigns", 6}, {"DisplayName", "Poppyseed"}};
    for (const auto& [field, value] : expected) EXPECT_EQ(record[field], value) << field;
    EXPECT_EQ(game.Prefs().GetText("GamePlayerName"), "Poppyseed");
    EXPECT_TRUE(GameSteps::OpenPopups().empty());

    for (const char* const unseen : {"\uFFF0", "null"}) {
      CommunityPort::Get().OpenAboutProfilePopup(nullptr);
      game.Tap("NewAboutProfilePopup/edit");
      game.Find("nameInput")->Get<InputField>()->SetText(unseen);
      game.Tap("save");
      game.Advance(1);
      EXPECT_EQ(game.Prefs().GetText("GamePlayerName"), "Poppyseed");
    }

    CommunityPort::Get().OpenAboutProfilePopup(nullptr);
    game.Tap("NewAboutProfilePopup/edit");
    const Fields newer = {
        {"DisplayName", "Rosemary"}, {"Slogan", "Hello"}, {"LastUpdateTime", Clock::Utc().Unix() + 60}};
    Village::Operator().At(Village::PathOf("57")).Update(newer);
    game.Until("his tablet's choice", [&] { return game.Prefs().GetText("Login_UserName") == "Rosemary"; });
    game.Tap("avatar3");
    game.Tap("save");
    game.Advance(1);
    const Document joined = game.Cloud().Peek(Village::PathOf("57"));
    EXPECT_EQ(joined["DisplayName"], "Rosemary");
    EXPECT_EQ(joined["Slogan"], "Hello");
    EXPECT_EQ(joined["AvtarPic"], 3);
  });
}

TEST(ProfileEditor, TypingReplacesOnlyANameThatTheGameInvented) {
  constexpr std::pair<const char*, const char*> kNames[] = {{"UserN371", "Clara"}, {"Poppy", "PoppyClara"}};
  for (const auto& [name, shown] : kNames) {
    Social::Enter({.data = Social::Member().With("Login_UserName", name)}, [shown = shown](Game& game) {
      CommunityPort::Get().OpenAboutProfilePopup(nullptr);
      game.Tap("NewAboutProfilePopup/edit");
      game.Tap("nameInput");
      game.Type("Clara");
      EXPECT_EQ(game.Text("shownName"), shown);
    });
  }
}

TEST(SignIn, ItsEndIsToldUntilThePlayerHasReadIt) {
  Social::Enter({.data = Social::Member()}, [](Game& game) {
    for (const char* const write : {"Update", "Merge"}) game.Cloud().FailNext(write, 99, CloudResult::Refused);
    const auto update = [] {
      ++CurrentUser::User()->Help;
      UserManager::UpdateUserToServer(CurrentUser::User());
    };
    update();
    game.UntilPopup("MiniLoginPopup");
    game.Advance(20);
    EXPECT_TRUE(game.Shows("You've been signed out, so your progress is saved on this device only."));
    game.Tap("MiniLoginPopup/close");
    update();
    game.Advance(5);
    EXPECT_FALSE(game.IsPopupOpen("MiniLoginPopup"));
  });
}

TEST(ProfileEditor, WhoeverLeavesTheNameEmptyKeepsHis) {
  Social::Enter({.data = Social::Member()}, [](Game& game) {
    for (const char* const typed : {"", "  "}) {
      CommunityPort::Get().OpenAboutProfilePopup(nullptr);
      game.Tap("NewAboutProfilePopup/edit");
      game.Find("nameInput")->Get<InputField>()->SetText(typed);
      game.Tap("save");
      game.Advance(1);
      EXPECT_EQ(game.Cloud().Peek(Village::PathOf("57"))["DisplayName"], "Poppy");
      EXPECT_EQ(StoredProfile::Name(), "Poppy");
      EXPECT_EQ(game.Prefs().GetText("GamePlayerName"), "Poppy");
    }
  });
}

TEST(ProfileEditor, PicturesUnlockWithTheLevelAndTheChosenOneStays) {
  const struct {
    bool signedIn;
    int level, avatar, frame, lastAvatar, lastFrame;
    size_t shown;
  } cases[] = {{true, 5, 1, 0, 2, 2, 22},
               {true, 45, 7, 0, 7, 4, 22},
               {true, 100, 15, 11, 15, 11, 24},
               {false, 12, 0, 0, 1, 1, 22},
               {false, 100, 1, 0, 10, 10, 22}};
  Play({.data = Player()}, [&](Game& game) {
    LevelRoad::GoHome(game);
    for (const auto& [signedIn, level, avatar, frame, lastAvatar, lastFrame, shown] : cases) {
      MyLoginManager::SetIsLoggedInWithGoolge(signedIn);
      game.Prefs().Set("Level", level);
      game.Prefs().Set("AvtarKey", avatar);
      game.Prefs().Set("FrameKey", frame);
      CommunityPort::Get().EditProfileOn(*game.Get<PopupManager>());
      game.Advance(0.5);
      GamePopup& editor = *game.Get<PopupManager>()->CurrentPopup();
      const std::vector<SelectBlock*> tiles = editor.Object().GetBelow<SelectBlock>(true);
      EXPECT_EQ(tiles.size(), 21u + 12u);
      EXPECT_EQ(std::ranges::count_if(tiles, [](const SelectBlock* tile) { return tile->Object().IsActive(); }), shown);
      for (const SelectBlock* const tile : tiles) {
        const bool isFrame = tile->blockdata.thisBlock == SelectBlock::WhichBlock::FrameBlock;
        EXPECT_EQ(tile->blockdata.islocked, tile->index > (isFrame ? lastFrame : lastAvatar)) << level;
        EXPECT_EQ(tile->blockdata.isselected, tile->index == (isFrame ? frame : avatar)) << level;
      }
      editor.Close();
      game.Advance(0.5);
    }
  });
}

TEST(ProfileEditor, ABuyerOfThePassAlwaysWearsGoldAndAFrameChosenOverItIsReadBack) {
  for (const auto& [stored, listed] : {std::pair(4, 4), {102, 2}, {99, 0}}) {
    const DataFolder data = Social::Member().With("FrameKey", stored).With("SeasonPassPurchaseIDs", "1");
    Social::Enter({.data = data}, [&, listed = listed](Game& game) {
      const auto wearsGold = [&] {
        return game.Find("profile/frame")->Get<Image>()->GetSprite() == Sprite::Named("community/frame-golden");
      };
      EXPECT_TRUE(wearsGold());
      EXPECT_EQ(StoredProfile::ChosenFrame(), listed);
      game.Advance(1);
      EXPECT_EQ(game.Cloud().Peek(Village::PathOf("57"))["AvtarFrame"], listed);
      CommunityPort::Get().OpenAboutProfilePopup(nullptr);
      game.Tap("NewAboutProfilePopup/edit");
      game.Tap("framesTab");
      game.Tap("frame1");
      game.Tap("save");
      game.Advance(1);
      EXPECT_TRUE(wearsGold());
      EXPECT_EQ(game.Cloud().Peek(Village::PathOf("57"))["AvtarFrame"], 1);
    });
  }
}

TEST(ProfileEditor, AGuestsBackKeySavesAndHisCrossDoesNot) {
  Play({.data = Player().Level(25).With("GamePlayerName", "Hazel"), .language = "ru"}, [](Game& game) {
    LevelRoad::GoHome(game);
    for (const bool saves : {false, true}) {
      TeamChatGenerator::instance->EditProfileOn();
      game.Tap("avatar2");
      ChooseFemaleLeo(game);
      saves ? game.Back() : game.Tap("OfflineEditProfilePopup/close");
      game.Advance(0.5);
      EXPECT_TRUE(GameSteps::OpenPopups().empty());
      EXPECT_EQ(game.Prefs().GetInt("AvtarKey") == 2, saves);
      EXPECT_EQ(game.Prefs().GetInt("ZodiacSigns") == 6, saves);
      EXPECT_EQ(game.Prefs().GetText("Gender") == "Female", saves);
      EXPECT_EQ(StoredProfile::Name(), "Hazel");
    }
    TeamChatGenerator::instance->EditProfileOn();
    game.Tap("avatar0");
    game.UntilPopup("MiniLoginPopup");
  });
}

TEST(ProfileEditor, AStrangersProfileOffersFriendshipAndHisTeamInItsPlace) {
  Social::Enter({.data = Social::Member()}, [](Game& game) {
    CommunityPort::Get().OpenAboutProfilePopup(AllUsers::GetUserDetail(Village::kNeighbour));
    game.Tap("addFriend");
    EXPECT_TRUE(game.Find("requestSent") && !game.Find("NewAboutProfilePopup/edit"));
    game.Tap("NewAboutProfilePopup/viewTeam");
    game.UntilPopup("AboutJoinTeamPopup");
  });
}

TEST(ProfileEditor, AProfileButtonOpensItOnlyForWhoIsSignedIn) {
  for (const bool signedIn : {false, true}) {
    Play({.data = signedIn ? Social::Member() : Player().Level(Social::kLevel)}, [&](Game& game) {
      LevelRoad::GoHome(game);
      LBPopupManager::THIS->Object().Add<ProfileBtnClickScript>().OnClick();
      game.Advance(0.5);
      EXPECT_EQ(game.IsPopupOpen("EditProfilePopup"), signedIn);
      EXPECT_EQ(game.Shows(Terms::Get(ProfileBtnClickScript::toastMessage)), !signedIn);
    });
  }
}

TEST(Jackpot, ItsWinnerIsReadBackAndAWrongShapeStillAnswers) {
  Social::Enter({.data = Social::Member()}, [](Game& game) {
    const auto read = [&] {
      std::string answer;
      const auto hear = [&](bool found, int64_t time, UserPtr user) {
        answer = found ? Concat(user->ID, " ", user->DisplayName, " ", user->AvtarPic, " ", time > 0) : "nobody";
      };
      SpinWheelJackpot::GetSpinJackPotUser({Forever(), hear});
      game.Step(5);
      return answer;
    };
    EXPECT_EQ(read(), "nobody");
    SpinWheelJackpot::AddSpinJackPotUser("57");
    EXPECT_EQ(read(), "57 Poppy 1 true");
    game.Cloud().SeedText(R"({ "FBLeaderBoardNew/SpinRootData": { "UserId": "9", "AvtarPic": "cat" } })");
    EXPECT_EQ(read(), "9  0 false");

    CurrentUser::User()->GoogleProfileUrl = "https://example.com/poppy.png";
    EXPECT_EQ(ProfilePictureLinkProvider::GetProfilePictureLink("57"), "");
    CurrentUser::User()->AvtarPic = 0;
    EXPECT_EQ(ProfilePictureLinkProvider::GetProfilePictureLink("57"), "https://example.com/poppy.png");
  });
}

}  // namespace
