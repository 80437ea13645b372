#include <gmock/gmock.h>

#include "engine/input/Keyboard.h"
#include "engine/ui/Button.h"
#include "engine/ui/List.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Scroll.h"
#include "game/deeds/FriendDeeds.h"
#include "game/social/chat/screen/ChooseStickerPopup.h"
#include "game/social/friends/FriendsScreens.h"
#include "tests/game/social/friends/Friends.h"

namespace {

using namespace Friendly;

constexpr char kChatPopup[] = "GameFriendChatPopUpController";
constexpr int kWords = 2;

void OpenChatFromList(Game& game) {
  game.Advance(0.5);
  OpenPlaymates(game);
  game.Tap("mates/chat");
  game.UntilPopup(kChatPopup);
  game.Advance(0.6);
}

InputField& Entry(Game& game) { return *game.Find("talk")->Find("input")->Get<InputField>(); }

void Write(Game& game, const std::string& text) {
  if (!game.Find("talk/entry")) game.Tap("talk/write");
  Entry(game).SetText(text);
  game.Tap("talk/send");
  game.Advance(0.3);
}

TEST(PrivateChat, TwoGamesTalkAndGiveALifeAndWhatWasReadStaysRead) {
  const SharedCloud cloud;
  const DataFolder ann = Person(kAnn), ben = Person(kBen);
  Enter(cloud.On("ben", ben), [](Game&) { Befriend(kAnn, kBen); });
  Enter(cloud.On("ann", ann), [](Game& game) {
    OpenChatFromList(game);
    EXPECT_TRUE(game.Find("talk/silence"));
    game.Tap("talk/ask");
    game.Advance(1.2);
    EXPECT_THAT(game.Text("talk/restTime"), testing::HasSubstr("59:5"));
    game.Tap("talk/stickers");
    game.UntilPopup("ChooseStickerPopup");
    ChooseStickerPopup::THIS->SelectClick(3);
    ChooseStickerPopup::THIS->OnSelectEmojiClick();
    game.Advance(1.5);
    Write(game, "  <b>tea</b> at five? ");
    // Ann's second message and one of Ben's fall into the same second.
    GameFriendshipData friendship = Friendship();
    friendship.gameFriendChatDatas.push_back({kBen, Clock::Utc().Unix(), kWords, "yes!"});
    Store(friendship);
    Manager().SendChatToGameFriend({kAnn, 0, kWords, "bring cake"}, kOldFriendship);
    game.Advance(1);
    for (const char* const text : {"<b>tea</b> at five?", "yes!", "bring cake"}) EXPECT_TRUE(game.Shows(text)) << text;
    EXPECT_EQ(Friendship().gameFriendChatDatas.at(1).chatMessage, "3");
  });
  Enter(cloud.On("ben", ben), [](Game& game) {
    game.Advance(0.5);
    EXPECT_EQ(game.Text("squares/team/requests"), "5") << "all of it, as he has never looked into it";
    OpenPlaymates(game);
    EXPECT_EQ(game.Text("mates/chat/badge"), "5");
    game.Tap("mates/chat");
    game.Advance(2);
    game.Find("talk/messages")->Get<Scroll>()->SetVertical(1);
    game.Advance(0.3);
    const std::string help = Terms::Get("chat.help");
    game.Cloud().FailNext("Do");
    game.TapText(help);
    ExpectToast(game, FriendsScreens::kFailed);
    const std::string lives = "FBLeaderBoardNew/LeaderBoard/LBLivesData/57";
    EXPECT_FALSE(game.Cloud().Peek(lives).IsFound());
    game.TapText(help);
    game.Advance(1);
    EXPECT_TRUE(game.Shows("Sent"));
    EXPECT_THAT(Friendship().gameFriendChatDatas.at(0).chatMessage, testing::StartsWith("1/1/{1_58:"));
    ASSERT_EQ(game.Cloud().Peek(lives).GetFields().size(), 1u);
    EXPECT_EQ(game.Cloud().Peek(lives).GetFields().begin()->second.Text(), "58:Ben:friend");
    game.Back();
    game.Advance(0.5);
    EXPECT_FALSE(game.Find("mates/chat/badge"));
  });
  Enter(cloud.On("ben", ben), [](Game& game) {
    game.Advance(0.5);
    OpenPlaymates(game);
    EXPECT_TRUE(game.Find("mates/chat"));
    EXPECT_FALSE(game.Find("mates/chat/badge"));
    game.Tap("mates/chat");
    game.Advance(2);
    game.Find("talk/messages")->Get<Scroll>()->SetVertical(1);
    game.Advance(0.3);
    EXPECT_EQ(game.Text("help"), "Sent") << "what he has done for her stays";
  });
  Enter(cloud.On("ann's other phone", Person(kAnn)), [](Game& game) {
    OpenChatFromList(game);
    EXPECT_TRUE(game.Find("talk/resting"));
  });
}

TEST(PrivateChat, ALifeThatWasRefusedIsNotNotedAsAskedFor) {
  Enter({.data = Person(kAnn)}, [](Game& game) {
    const std::string other = "2601011200000012346";
    Befriend(kAnn, Village::kNeighbour);
    Befriend(kAnn, kBen, other);
    OpenChatFromList(game);
    // Ann's tablet has just asked another friend for a life.
    game.Cloud().Other(kAnn).DoNow(FriendDeeds::Say(other, MessageType::RequestingHeartType, "0/1/"));
    game.Tap("talk/ask");
    game.Advance(1);
    EXPECT_TRUE(game.Find("talk/resting"));
    EXPECT_TRUE(Friendship().gameFriendChatDatas.empty());
    game.SetUtc(Clock::Utc().AddSeconds(3600));
    const GameFriendChatData request{kAnn, 0, int(MessageType::RequestingHeartType), "0/1/"};
    const Promise<CloudResult> again = Manager().Post(request, kOldFriendship);
    game.Advance(1);
    EXPECT_EQ(Friendship().gameFriendChatDatas.size(), 1u);
  });
}

TEST(PrivateChat, WhoHasScrolledUpKeepsWhatHeReads) {
  Enter({.data = Person(kAnn)}, [](Game& game) {
    Befriend(kAnn, Village::kNeighbour);
    for (int line = 0; line < 40; ++line) Say(Village::kNeighbour, kWords, Concat("line ", line));
    OpenChatFromList(game);
    game.Advance(1.5);
    EXPECT_TRUE(game.Shows("line 39"));
    List& list = *game.Find("talk/messages")->Get<List>();
    list.ShowItem(20);
    game.Advance(0.3);
    const Vec2 before = list.GetScroll().Offset();
    Say(Village::kNeighbour, kWords, "are you there?");
    game.Advance(1);
    EXPECT_EQ(list.GetScroll().Offset(), before);
    EXPECT_EQ(game.Text("talk/toBottom/badge/amount"), "1");
    game.Tap("talk/toBottom");
    game.UntilShows("are you there?");
    game.Advance(0.5);
    EXPECT_FALSE(game.Find("talk/toBottom"));
  });
}

TEST(PrivateChat, AFriendsNewNameShowsInTheOpenListAndChat) {
  Enter({.data = Person(kAnn)}, [](Game& game) {
    Befriend(kAnn, Village::kNeighbour);
    game.Advance(0.5);
    OpenPlaymates(game);
    const auto rename = [&](const char* name, int places) {
      Village::Operator()
          .At(Village::PathOf(Village::kNeighbour))
          .Update({{"DisplayName", name}, {"LastUpdateTime", Clock::Utc().Unix() + 60}});
      game.Until(name, [&] { return std::ranges::count(game.Texts(), name) == places; });
    };
    rename("Quince", 1);
    game.Tap("mates/chat");
    game.UntilPopup(kChatPopup);
    rename("Medlar", 2);
  });
}

TEST(PrivateChat, WhatCannotBeSentChangesNothing) {
  Enter({.data = Person(kAnn)}, [](Game& game) {
    Befriend(kAnn, Village::kNeighbour);
    OpenChatFromList(game);
    const std::tuple<const char*, const char*, const char*> refused[] = {{"hi\U0001F600", "Invalid Characters!", "hi"},
                                                                         {"   ", "Invalid Characters!", ""},
                                                                         {"", "Please Enter Message!", ""}};
    for (const auto& [typed, toast, left] : refused) {
      Write(game, typed);
      ExpectToast(game, toast);
      EXPECT_EQ(Entry(game).GetText(), left);
    }
    game.SetOnline(false);
    Write(game, "later");
    ExpectToast(game, "Please Check Your Internet Connection!");
    EXPECT_EQ(Entry(game).GetText(), "later");
    game.Tap("talk/cancel");
    game.Tap("talk/ask");
    ExpectToast(game, "Please Check Your Internet Connection!");
    EXPECT_FALSE(game.Prefs().Has("AskHeart_TimerPrivateChat"));
    EXPECT_TRUE(Friendship().gameFriendChatDatas.empty());
  });
}

TEST(PrivateChat, ASlowAnswerTakesNothingOfWhatIsTypedForAnotherFriend) {
  Enter({.data = Person(kAnn)}, [](Game& game) {
    Befriend(kAnn, Village::kNeighbour);
    AddStranger(game, kBen, "Ben");
    Befriend(kAnn, kBen, "2601011200000012346");
    game.Advance(1);
    game.Cloud().SetDelay(3);
    FriendsScreens::ShowChat(Village::kNeighbour);
    game.Advance(0.6);
    Write(game, "Hello");
    game.Back();
    game.Advance(0.5);
    FriendsScreens::ShowChat(kBen);
    game.Advance(0.6);
    game.Tap("talk/write");
    Entry(game).SetText("Hello Ben");
    game.Until("the answer", [] { return !Friendship().gameFriendChatDatas.empty(); });
    game.Advance(4);
    EXPECT_EQ(Entry(game).GetText(), "Hello Ben");
  });
}

TEST(PrivateChat, AWrongClockBarsStickersButNoWords) {
  Enter({.data = Person(kAnn)}, [](Game& game) {
    Befriend(kAnn, Village::kNeighbour);
    OpenChatFromList(game);
    Clock::SetUtc(Clock::Utc().AddDays(2));
    game.Tap("talk/stickers");
    ExpectToast(game, "Please Check Your Device DateTime!");
    game.Tap("talk/ask");
    game.Advance(1);
    Write(game, "hello");
    game.Advance(1);
    EXPECT_EQ(Friendship().gameFriendChatDatas.size(), 2u);
  });
}

TEST(PrivateChat, TypingGoesOnThroughOddMessagesAndEndsWithTheFriendship) {
  Enter({.data = Person(kAnn)}, [](Game& game) {
    Befriend(kAnn, Village::kNeighbour);
    OpenChatFromList(game);
    game.Tap("talk/write");
    game.Type("half a");
    const std::pair<int, std::string> odd[] = {{kWords, std::string(10000, 'W')},
                                               {4, "-7"},
                                               {3, "x/y/z"},
                                               {13, "a/b"},
                                               {10, "Coin/9999/"},
                                               {99, ""},
                                               {-1, ""},
                                               {kWords, "still here"}};
    for (const auto& [kind, text] : odd) Say(Village::kNeighbour, kind, text);
    game.UntilShows("still here");
    game.Type(" word");
    EXPECT_EQ(Entry(game).GetText(), "half a word");

    Befriend(kAnn, "70", "other");
    game.Advance(0.5);
    UserGameFriendsData friends = FriendsOf(kAnn);
    friends.gameFriends.pop_back();
    Store(kAnn, friends);
    game.Advance(0.5);
    EXPECT_TRUE(game.IsPopupOpen(kChatPopup)) << "somebody else has parted from her";

    Store(kAnn, {});
    Village::Operator().At(FriendshipPath(kOldFriendship)).Delete();
    game.Cloud().SetDelay(0.5);
    game.Find("talk/send")->Get<Button>()->Click();
    game.UntilShows("You are no longer friends.");
    EXPECT_FALSE(game.IsPopupOpen(kChatPopup));
    game.Advance(0.8);
    EXPECT_TRUE(game.Shows("You are no longer friends.")) << "also once the failure is known";
  });
}

TEST(PrivateChat, ALongTalkForgetsTheWritersOldestWordsAndNeverFills) {
  Enter({.data = Person(kAnn)}, [](Game& game) {
    Befriend(kAnn, kBen);
    GameFriendshipData friendship = Friendship();
    int64_t second = Clock::Utc().Unix() - 1000;
    const auto say = [&](const char* sender, int kind, const std::string& text) {
      friendship.gameFriendChatDatas.push_back({sender, ++second, kind, text});
    };
    say(kBen, kWords, "his first");
    say(kAnn, int(MessageType::HelpType), kBen);
    for (int line = 0; line < 300; ++line) say(kAnn, kWords, Concat(line, std::string(250, '.')));
    friendship.lastSeenMessageTime = {second, friendship.gameFriendChatDatas.at(2).chatTime};
    // This chat is older than the limits for its length.
    Village::Operator().At(FriendshipPath(kOldFriendship)).Merge({{"UserGameFriendShipData", Json::Write(friendship)}});
    game.Advance(1);
    Manager().SendChatToGameFriend({kAnn, 0, kWords, "the last"}, kOldFriendship);
    game.Advance(1);
    friendship = Friendship();
    const std::vector<GameFriendChatData>& left = friendship.gameFriendChatDatas;
    ASSERT_EQ(left.size(), 102u);
    EXPECT_EQ(left.at(0).chatMessage, "his first");
    EXPECT_EQ(left.at(1).chatMessage, kBen);
    EXPECT_THAT(left.at(2).chatMessage, testing::StartsWith("201."));
    EXPECT_EQ(left.back().chatMessage, "the last");
    EXPECT_EQ(friendship.GetNewMessagesCount(kBen), 100);
  });
}

TEST(PrivateChat, AHelpIsOneWriteWithItsLifeAndCountsOnceOnTwoDevices) {
  Enter({.data = Person(kAnn)}, [](Game& game) {
    Befriend(kAnn, Village::kNeighbour);
    Say(Village::kNeighbour, 3, "0/1/");
    OpenChatFromList(game);
    const std::string lives = Concat("FBLeaderBoardNew/LeaderBoard/LBLivesData/", Village::kNeighbour);
    Manager().GiveLife(Friendship().gameFriendChatDatas.at(0), kOldFriendship);
    game.Step(4);
    EXPECT_EQ(game.Cloud().Peek(lives).GetFields().size(), 1u);
    game.Find("help")->Get<Button>()->Click();
    game.Advance(1);
    EXPECT_EQ(game.Cloud().Peek(lives).GetFields().size(), 1u);
    EXPECT_TRUE(game.Shows("1/1"));
    EXPECT_EQ(game.Text("help"), "Sent");
    EXPECT_FALSE(game.Shows("Something went wrong! Please try again later!"));
  });
}

TEST(PrivateChat, TheDevicesKeyboardSendsWhatWasDone) {
  Enter({.data = Person(kAnn)}, [](Game& game) {
    Befriend(kAnn, Village::kNeighbour);
    OpenChatFromList(game);
    Keyboard::SetSupported(true);
    for (const Keyboard::Status ending : {Keyboard::Status::Cancelled, Keyboard::Status::Done}) {
      game.Tap("talk/write");
      ASSERT_TRUE(Keyboard::IsVisible());
      Keyboard::Current()->SetText(EnumName(ending));
      Keyboard::Current()->Close(ending);
      game.Advance(0.5);
    }
    ASSERT_EQ(Friendship().gameFriendChatDatas.size(), 1u);
    EXPECT_TRUE(game.Shows("Done"));
  });
}

TEST(PrivateChat, AFriendCanSpoilNeitherHisChatNorAnothers) {
  Enter({.data = Person(kAnn)}, [](Game& game) {
    Social::AddVandal(game, "70");
    Befriend(kAnn, "70");
    Say("70", 1, "a notice");
    Say("70", kWords, "short");
    Say("70", 3, "0/2147483647/");
    OpenChatFromList(game);
    GameFriendshipData friendship = Friendship();
    friendship.gameFriendChatDatas[1].chatMessage = "1\n2\n3\n4\n5";
    Store(friendship);
    Social::ExpectUnspoilt(game);
    List& list = *game.Find("talk/messages")->Get<List>();
    ASSERT_EQ(list.Count(), 2);
    EXPECT_GT(list.CellAt(0)->Get<Rect>()->Size().y, 250);

    Befriend(kAnn, Village::kNeighbour, "123");
    game.Advance(0.5);
    friendship.friendshipUniqueID = "123";
    friendship.friendIds = {kAnn, Village::kNeighbour};
    Put(FriendshipPath(kOldFriendship), {{"UserGameFriendShipData", Json::Write(friendship)}});
    game.Advance(0.5);
    EXPECT_TRUE(Manager().GetGameFriendshipDataWithUser(Village::kNeighbour)->gameFriendChatDatas.empty());
  });
}

}  // namespace
