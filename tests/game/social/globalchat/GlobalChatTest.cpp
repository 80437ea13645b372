#include "engine/device/System.h"
#include "engine/input/Keyboard.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Terms.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/deeds/DeedPaths.h"
#include "game/social/globalchat/GlobalChatManager.h"
#include "game/social/globalchat/GlobalChatUIPanel.h"
#include "game/social/globalchat/GlobalTabContent.h"
#include "tests/game/social/chat/Chat.h"

namespace {

constexpr char kWorld[] = "GlobalChatDataBase/GlobalChatDocumentData/GlobalChatMessagesData/";

Fields WorldEntry(const std::string& sender, int64_t time, MessageType kind, const std::string& text) {
  GlobalChatData entry(sender, kind, text);
  entry.chatTime = time;
  return entry.ToField();
}

void PostToWorld(Game& game, const std::string& sender, const Fields& entries) {
  Village::Operator().At(kWorld + sender).Merge(entries);
  game.Advance(0.5);
}

std::vector<std::string> WorldTexts(Game& game, const std::string& sender) {
  std::vector<std::string> texts;
  for (const std::string& json : Chat::ValuesOf(game.Cloud().Peek(kWorld + sender)))
    texts.push_back(Json::Parse(json)["chatMessage"].Text());
  return texts;
}

void OpenWorld(Game& game) {
  Chat::Open(game, CommunityTabController::kGlobalChatTab);
  if (game.Find("understood")) game.Tap("understood");
  game.Advance(1.5);
}

void EnterWorld(const std::function<void(Game&)>& body) {
  Play({.data = Social::Member()}, [&](Game& game) {
    Chat::Found(game);
    OpenWorld(game);
    body(game);
  });
}

std::vector<std::string> WaitingLivesOf(const std::string& player) {
  std::vector<std::string> lives;
  for (const auto& [second, life] : FakeCloud::Current().Peek(DeedPaths::Lives(player)).GetFields())
    lives.push_back(life.Text());
  return lives;
}

TEST(GlobalChat, WarnsOnceAndShowsTheNewestFifty) {
  const DataFolder data = Social::Member();
  Play({.data = data}, [](Game& game) {
    Chat::Open(game, CommunityTabController::kGlobalChatTab);
    game.Tap("understood");
    EXPECT_EQ(GlobalChatManager::Instance->currentGlobalChatData.size(), 60u);
    EXPECT_EQ(Chat::Rows(game), 50);
    EXPECT_TRUE(game.Find("messages")->Get<List>()->IsAtEnd());
  });
  Play({.data = data}, [](Game& game) {
    Chat::Open(game, CommunityTabController::kGlobalChatTab);
    EXPECT_FALSE(game.Find("understood"));
  });
}

TEST(GlobalChat, EmptyChatRecoversOnceTheServerIsBack) {
  const DataFolder data = Social::Member();
  Play({.data = data}, [](Game& game) {
    OpenWorld(game);
    std::set<std::string> senders;
    for (const GlobalChatData& entry : GlobalChatManager::Instance->currentGlobalChatData)
      senders.insert(entry.chatUserID);
    EXPECT_FALSE(senders.empty());
    for (const std::string& sender : senders) std::ignore = Village::Operator().At(kWorld + sender).Delete();
    game.Advance(1);
  });
  Play({.data = data}, [](Game& game) {
    game.Cloud().GoOffline();
    LevelRoad::GoHome(game);
    Social::OpenCommunity(game);
    game.Tap("worldTab");
    game.UntilShows(Terms::Get("cloud.away"));
    game.Cloud().GoOnline();
    game.UntilShows(Terms::Get("chat.empty"));
  });
}

TEST(GlobalChat, WhoHasScrolledUpKeepsWhatHeReads) {
  EnterWorld([](Game& game) {
    List& list = *game.Find("messages")->Get<List>();
    list.ShowItem(20);
    game.Advance(0.3);
    const Vec2 before = list.GetScroll().Offset();
    for (const char* const sender : {"63", "61"})
      PostToWorld(game, sender, WorldEntry(sender, Chat::Now(), MessageType::ChatType, "hello"));
    EXPECT_EQ(list.GetScroll().Offset(), before);
    EXPECT_EQ(game.Text("toBottom/badge/amount"), "2");
  });
}

TEST(GlobalChat, TheSendButtonSendsWhatStandsThereNow) {
  EnterWorld([](Game& game) {
    game.Tap("write");
    game.Advance(0.3);
    game.Type("  hello  \n");
    game.Advance(1);
    Chat::Write(game, "\U0001F600 hi ");
    EXPECT_EQ(game.Find("input")->Get<InputField>()->GetText(), " hi");
    game.Tap("send");
    game.Advance(1);
    game.Tap("stickers");
    game.Tap("sticker2");
    game.Tap("sendSticker");
    game.Advance(1);
    EXPECT_THAT(WorldTexts(game, "57"), testing::ElementsAre("hello", "hi", "2"));
    EXPECT_THAT(Chat::Stored(game, "57"), testing::IsEmpty());
    EXPECT_TRUE(game.Find("ownSticker"));
  });
}

TEST(GlobalChat, WhatTheServerDoesNotTakeCostsNothing) {
  EnterWorld([](Game& game) {
    game.Cloud().GoOffline();
    Chat::Write(game, "hello");
    game.UntilShows(Terms::Get("cloud.away"));
    game.Tap("cancel");
    game.Tap("ask");
    game.Advance(1);
    EXPECT_TRUE(game.Find("ask"));
    game.Cloud().GoOnline();
    game.Tap("write");
    game.Advance(0.3);
    game.Tap("send");
    game.Advance(1);
    EXPECT_THAT(WorldTexts(game, "57"), testing::ElementsAre("hello"));
  });
}

TEST(GlobalChat, AMessageAppearsThoughItsSenderCouldNotBeReadAtFirst) {
  EnterWorld([](Game& game) {
    Chat::AddPlayer(game, "64", "Dora");
    game.Cloud().FailNext("Get").FailNext("Listen", 2);
    PostToWorld(game, "64", WorldEntry("64", Chat::Now(), MessageType::ChatType, "Hello from Dora"));
    game.UntilShows("Hello from Dora");
  });
}

TEST(GlobalChat, MessagesFromTheFutureAreSortedBeforeNewOnes) {
  EnterWorld([](Game& game) {
    const int64_t now = Chat::Now();
    Village::Operator()
        .At(Concat(kWorld, "61"))
        .Merge(WorldEntry("61", now + 400 * 86'400, MessageType::ChatType, "from the future"));
    PostToWorld(game, "62", WorldEntry("62", now, MessageType::ChatType, "from now"));
    EXPECT_EQ(GlobalChatManager::Instance->GetGlobalChatMessagesData().back().chatMessage, "from now");
    // The device's clock is 400 days ahead, and the server's is right.
    game.Cloud().SetServerAhead(-400 * 86'400.0);
    Clock::SetUtc(Clock::Utc().AddDays(400));
    game.Tap("stickers");
    game.UntilShows(Terms::Get("Please Check Your Device DateTime!"));
    GlobalChatManager::Instance->OnSendGlobalChatMessage("57", "and I", MessageType::ChatType);
    game.Advance(0.5);
    EXPECT_LT(GlobalChatManager::Instance->GetGlobalChatMessagesData().back().chatTime, now + 3600);
    EXPECT_EQ(GlobalChatManager::Instance->GetGlobalChatMessagesData().back().chatMessage, "and I");
  });
}

TEST(GlobalChat, AnAskRestsTwoHoursOnEveryDevice) {
  const SharedCloud cloud;
  Play(cloud.On("phone", Social::Member()), [](Game& game) {
    OpenWorld(game);
    game.Tap("ask");
    game.Advance(1.05);
    EXPECT_EQ(game.Text("restTime"), "01:59:59");
    EXPECT_THAT(WorldTexts(game, "57"), testing::ElementsAre("0/3/"));
  });
  Play(cloud.On("tablet", Social::Member()), [](Game& game) {
    game.SetUtc(DateTime::FromTicks(*game.Cloud().Peek(Village::PathOf("57"))["GlobalLifeTime"].AsInteger(),
                                    DateTime::Kind::Utc)
                    .AddSeconds(1800));
    OpenWorld(game);
    EXPECT_THAT(game.Text("restTime"), testing::StartsWith("01:29:"));
    game.SetUtc(Clock::Utc().AddSeconds(5400));
    game.Until("the end of the rest", [&] { return game.Find("ask") != nullptr; }, 3.5);
  });
}

TEST(GlobalChat, AHelpJoinsEarlierOnesAndTheThirdIsTheLast) {
  EnterWorld([](Game& game) {
    const int64_t now = Chat::Now();
    const auto ask = [&](const std::string& sender, const std::string& text) {
      PostToWorld(game, sender, WorldEntry(sender, now, MessageType::RequestingHeartType, text));
    };
    ask("61", "0/3/");
    ask("62", "0/3/");
    ask("62", "2/3/{1_a:1},{2_b:1},");
    EXPECT_TRUE(game.Shows("0/3"));
    const GlobalChatData seen = GlobalChatManager::Instance->currentGlobalChatData.back();
    EXPECT_EQ(seen.chatMessage, "2/3/{1_a:1},{2_b:1},");
    game.Tap("help");
    GlobalChatManager::Instance->GiveLife({GlobalChatManager::Instance->currentGlobalChatData.end()[-2]});
    game.Advance(0.5);
    EXPECT_EQ(game.Text("help"), "Full");
    EXPECT_THAT(WorldTexts(game, "62"), testing::ElementsAre(testing::StartsWith("3/3/{1_a:1},{2_b:1},{3_57:")));
    EXPECT_THAT(WaitingLivesOf("62"), testing::ElementsAre("57:Poppy:world"));
    EXPECT_THAT(WaitingLivesOf("61"), testing::ElementsAre("57:Poppy:world"));
    EXPECT_EQ(Chat::Coins(game), Social::kCoins);

    ask("62", "3/3/{1_a:1},{2_b:1},{3_c:1},");
    GlobalChatManager::Instance->GiveLife(seen);
    game.Advance(0.5);
    EXPECT_EQ(WaitingLivesOf("62").size(), 1u);
  });
}

TEST(GlobalChat, AnInvitationOpensItsTeamWhileThereIsOne) {
  EnterWorld([](Game& game) {
    PostToWorld(game, "61", WorldEntry("61", Chat::Now(), MessageType::RequestInviteToJoinTeam, Chat::kTeam));
    game.Tap("viewTeam");
    game.UntilPopup("AboutJoinTeamPopup");
    game.UntilShows("Cleo");
    game.Advance(1);
    game.Back();
    Village::Operator().At(Chat::kTeamPath).Delete();
    game.Advance(1);
    CommunityTabController::instance->SideTabClick(CommunityTabController::kGlobalChatTab);
    game.Advance(1);
    game.Tap("viewTeam");
    game.Advance(1);
    EXPECT_FALSE(game.IsPopupOpen("AboutJoinTeamPopup"));
    EXPECT_TRUE(game.Shows("This team no longer exists!"));
  });
}

TEST(GlobalChat, ACollectedLifeStaysCollectedAfterARestart) {
  const DataFolder data = Social::Member();
  Play({.data = data}, [](Game& game) {
    Chat::Found(game);
    OpenWorld(game);
    PostToWorld(game, "62", WorldEntry("62", 9000, MessageType::HelpType, "57"));
    PostToWorld(game, "63", WorldEntry("63", 9000, MessageType::HelpType, "61"));
    // The game must ignore these: an entry in another player's name, and two that can't be read.
    PostToWorld(game, "63", WorldEntry("61", 9001, MessageType::HelpType, "57"));
    PostToWorld(game, "63", {{"9002", 12}, {"9003", "{"}});
    ASSERT_EQ(GlobalChatManager::Instance->heartHelpsChats.size(), 1u);
    GlobalChatManager::Instance->OnDeleteHeartHelpRequest("62", 9000);
    // At the next start, the game reads and saves this life before the collected one.
    Chat::Plant(game, Concat(kWorld, "61"), WorldEntry("61", 9005, MessageType::HelpType, "57"));
  });
  Play({.data = data}, [](Game& game) {
    OpenWorld(game);
    ASSERT_EQ(GlobalChatManager::Instance->heartHelpsChats.size(), 1u);
    EXPECT_EQ(GlobalChatManager::Instance->heartHelpsChats[0].chatUserID, "61");
  });
}

TEST(GlobalChat, TheDatabaseKeepsTheNewestTwoHundred) {
  Play({.data = Social::Member()}, [](Game& game) {
    Chat::AddPlayer(game, "64", "Dora", "");
    Fields old;
    for (int line = 1; line <= 155; ++line)
      old.merge(WorldEntry("64", 1000 + line, MessageType::ChatType, Concat(line)));
    Chat::Plant(game, Concat(kWorld, "64"), old);
    OpenWorld(game);
    Chat::Write(game, "hello");
    const std::vector<std::string> kept = WorldTexts(game, "64");
    // The other 61 are the player's own message and the sixty of a new database.
    ASSERT_EQ(kept.size(), 139u);
    EXPECT_EQ(kept.front(), "17");
  });
}

TEST(GlobalChat, NobodyCanSpoilAnothersScreen) {
  EnterWorld([](Game& game) {
    Social::AddVandal(game, "64");
    const std::pair<int, std::string> kOddities[] = {{2, std::string(10'000, 'W')},
                                                     {4, "-7"},
                                                     {3, "0/2147483647/{"},
                                                     {13, "a/b"},
                                                     {10, "Coin/9999/"},
                                                     {8, "x"},
                                                     {99, ""},
                                                     {-1, ""},
                                                     {1, ""},
                                                     {2, "<color=red>@Lives</color>"}};
    Fields entries = {{"1", R"({"chatUserID": 64, "chatTime": "1", "chatMessage": []})"}};
    int64_t time = Chat::Now();
    for (const auto& [kind, text] : kOddities) entries.merge(WorldEntry("64", ++time, MessageType(kind), text));
    Village::Operator().At(Concat(kWorld, "64")).Merge(entries);
    game.Advance(0.5);
    EXPECT_EQ(Chat::Rows(game), 50 + 5);
    EXPECT_TRUE(game.Shows("<color=red>@Lives</color>"));
    Social::ExpectUnspoilt(game);
  });
}

TEST(GlobalChat, AnAskRightAfterAHelpKeepsTheGivenLife) {
  EnterWorld([](Game& game) {
    PostToWorld(game, "61", WorldEntry("61", Chat::Now(), MessageType::RequestingHeartType, "0/3/"));
    game.Until("a new second", [second = Chat::Now()] { return Chat::Now() != second; });
    game.Tap("help");
    game.Advance(0.3);
    game.Tap("ask");
    game.Advance(0.3);
    EXPECT_EQ(WaitingLivesOf("61").size(), 1u);
    EXPECT_THAT(WorldTexts(game, "57"), testing::ElementsAre("0/3/"));
  });
}

TEST(GlobalChat, TheSharedKeyboardAnswersOnceAndKeepsWhatWasGivenUp) {
  EnterWorld([](Game& game) {
    GlobalTabContent& tab = *GlobalChatUIPanel::Instance->Object().GetAbove<GlobalTabContent>();
    tab.OnChatBtnClicked();
    game.Advance(0.3);
    game.Type("half");
    game.Tap("giveUp");
    game.UntilShows("Result : False, message : ");
    Keyboard::SetSupported(true);
    tab.OnChatBtnClicked();
    ASSERT_TRUE(Keyboard::IsVisible());
    Keyboard::Current()->Close(Keyboard::Status::Done);
    game.UntilShows("Result : True, message : half");

    game.Tap("write");
    Keyboard::Current()->SetText(" typed ");
    Keyboard::Current()->Close(Keyboard::Status::Done);
    game.Advance(0.5);
    EXPECT_THAT(WorldTexts(game, "57"), testing::ElementsAre("typed"));
  });
}

TEST(GlobalChat, TheDevelopersActionsWorkInTheEditorOnly) {
  EnterWorld([](Game& game) {
    GlobalChatManager& chat = *GlobalChatManager::Instance;
    chat.Tst_UserId = "61";
    Documents::SetUser(chat.Tst_UserId);
    const auto act = [&](void (GlobalChatManager::*action)()) {
      chat.Tst_Message += "x";
      (chat.*action)();
      game.Advance(1.1);
      return WorldTexts(game, "61");
    };
    EXPECT_THAT(act(&GlobalChatManager::Tst_OnSendGlobalMessage), testing::IsEmpty());
    System::SetDevelopmentBuild(true);
    act(&GlobalChatManager::Tst_OnSendGlobalMessage);
    act(&GlobalChatManager::Tst_OnSendGlobalMessage);
    chat.messagesToDelete = {int(chat.currentGlobalChatData.size()) - 1, 9999};
    EXPECT_THAT(act(&GlobalChatManager::Tst_OnDeleteMessages), testing::ElementsAre("xx"));
    EXPECT_THAT(act(&GlobalChatManager::Tst_OnDeleteAllGlobalChatData), testing::IsEmpty());
  });
}

}  // namespace
