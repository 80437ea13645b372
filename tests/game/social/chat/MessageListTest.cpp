#include "engine/device/System.h"
#include "engine/ui/Scroll.h"
#include "game/ports/AccountPort.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/social/chat/Team_Chat_Operations.h"
#include "game/social/chat/screen/TeamChatMessageUIHandler.h"
#include "game/social/community/LBPopupManager.h"
#include "game/social/inbox/InboxHandler.h"
#include "tests/game/social/chat/Chat.h"

using testing::ElementsAre;
using testing::IsEmpty;

// The list of messages in the team's chat.

namespace {

TEST(TeamChat, MessagesOfOneSecondAndOfStrangersAllFindTheirPlace) {
  Chat::Enter([](Game& game) {
    const int64_t now = Chat::Now();
    Chat::Post(game, "61", now, "ChatType:first");
    Chat::Post(game, "62", now, "ChatType:second");
    Chat::Post(game, "62", now, "ChatType:changed");
    Chat::AddPlayer(game, "64", "Dora", "");
    Chat::Plant(game, Chat::PathOf("64"), {{Concat(now - 90), "ChatType:early"}});
    Chat::Post(game, "63", now + 5, "StartNewTeamType:x");
    EXPECT_THAT(Chat::ListedTexts(), ElementsAre("Cleo has started a new Team", "early", "first", "changed"));
    EXPECT_TRUE(game.Shows("Dora"));

    // One message is deleted and another one is added, with a third one that isn't shown. So the list can't tell from
    // the number of its rows that something has changed.
    Village::Operator().At(Chat::PathOf("61")).Set({{Concat(now + 1), "ChatType:later"}, {"1", "Typing:x"}});
    game.Advance(0.5);
    EXPECT_THAT(Chat::ListedTexts(), ElementsAre("Cleo has started a new Team", "early", "changed", "later"));
    EXPECT_FALSE(game.Shows("first"));

    const auto height = [&] { return game.Find("messages")->Get<List>()->CellAt(3)->Get<Rect>()->Size().y; };
    const float oneLine = height();
    Chat::Post(game, "61", now + 1, "ChatType:later\nand longer");
    EXPECT_GT(height(), oneLine + 30);
  });
}

TEST(TeamChat, WhatIsSaidMarksTheTeamsButtonUntilHeLooks) {
  Chat::Enter([](Game& game) {
    const auto close = [&] {
      game.Back();
      game.Advance(1);
    };
    Chat::Post(game, "61", Chat::Now(), "ChatType:seen");
    close();
    EXPECT_FALSE(game.Find("team/requests"));
    Chat::Post(game, "61", Chat::Now(), "ChatType:Hello!");
    Chat::Post(game, "62", Chat::Now(), "RequestingHeartType:0/5/{},");
    Chat::Post(game, "63", Chat::Now(), "LeaveType:Cleo has left this Team");
    EXPECT_EQ(game.Text("team/requests/amount"), "2");
    Social::OpenCommunity(game);
    close();
    EXPECT_FALSE(game.Find("team/requests"));
  });
}

constexpr char kSeenChatField[] = "GameOtherStringDataPrefixTeamChatSeen";

// Saves the progress as the player's tablet does after the chat and all letters were read there.
void ReadAllOnTablet(Game& game) {
  const auto save = [](const char* name, const Fields& changes) {
    Fields document = SavedElsewhere(SharedCloud::Progress("57", name).GetFields(), {{DBKeys::CoinStorage, 1}});
    for (const auto& [field, value] : changes) document[field] = value;
    Village::Operator().At(Concat("UserGameProgressData/57/Data/", name)).Set(document);
  };
  save("GameOtherIntData", {{kSeenChatField, Concat(Chat::kTeam, ":", Chat::Now())},
                            {"GameOtherStringDataPrefixLettersSeen", "639100000000000002"}});
  save("GlobalData", {});
  game.Until("the tablet's coin", [&] { return Chat::Coins(game) > Social::kCoins; });
  game.Advance(1);
}

TEST(TeamChat, WhatWasReadOnOneDeviceIsNoLongerAnnouncedOnTheOther) {
  Chat::Enter([](Game& game) {
    game.Prefs().Set("DailyRewardClaimed", 1);
    game.Back();
    AccountPort::Get().WriteAllLocalDataToServer();
    game.Advance(5);
    Chat::Post(game, "61", Chat::Now(), "ChatType:Hello!");
    game.Cloud().SeedText(R"({ "FBLeaderBoardNew/LeaderBoard/Inbox/639100000000000002": {
      "messageSendTime": 639100000000000002, "messageText": "News", "sendTo": ["57"] } })");
    InboxHandler::instance->ReadMyInbox();
    game.Advance(1);
    EXPECT_EQ(game.Text("team/requests/amount"), "1");
    EXPECT_TRUE(game.Find("daily/badge"));
    ReadAllOnTablet(game);
    EXPECT_FALSE(game.Find("team/requests"));
    EXPECT_FALSE(game.Find("daily/badge"));

    const int64_t second = Chat::Now() + 1;
    Chat::Post(game, "61", second, "ChatType:Bye!");
    Social::OpenCommunity(game);
    game.Back();
    game.Advance(5);
    EXPECT_EQ(SharedCloud::Progress("57", "GameOtherIntData")[kSeenChatField].Text(), Concat(Chat::kTeam, ":", second));
  });
}

TEST(TeamChat, ClearingKeepsRequestsGiftsAndTheFirstNotice) {
  const auto body = [](Game& game) {
    Chat::Plant(game, Chat::PathOf("61"),
                {{"1", "StartNewTeamType:x"},
                 {"2", "ChatType:a"},
                 {"3", "RequestingHeartType:0/5/"},
                 {"4", "Odd:b"},
                 {"5", "CookPassType:Coin/1/61"},
                 {"6", "LeaveType:x"},
                 {"7", "EmojiType:1"}});
    Chat::Write(game, "mine");
    game.Tap("ownText/balloon");
    EXPECT_EQ(Chat::Stored(game, "57").size(), 1u);
    game.Tap("delete");
    game.Advance(0.5);
    EXPECT_THAT(Chat::Stored(game, "57"), IsEmpty());

    LBPopupManager::THIS->WhichPopupOn(SelectPopup::ClearChatPopup, false);
    game.TapText("Keep");
    game.Advance(1);
    EXPECT_FALSE(game.IsPopupOpen("ClearChatPopup"));
    EXPECT_EQ(Chat::Rows(game), 7);
    LBPopupManager::THIS->WhichPopupOn(SelectPopup::ClearChatPopup, false);
    game.TapText("Delete");
    game.UntilShows("Chat history has been deleted");
    Chat::UntilLoaded(game);
    EXPECT_THAT(Chat::ListedTexts(), ElementsAre("Ann has started a new Team", "0/5/", "Coin/1/61"));
  };
  Chat::Enter(body, "57");
}

TEST(TeamChat, ALongChatOpensAtItsEndAndOffersTheWayBack) {
  Play({.data = Social::Member()}, [](Game& game) {
    Chat::Found(game);
    Fields lines;
    for (int line = 1; line <= 300; ++line) lines[Concat(1000 + line)] = Concat("ChatType:line ", line, ".");
    Chat::Plant(game, Chat::PathOf("61"), lines);
    Chat::Open(game);
    game.Advance(1.5);
    EXPECT_TRUE(game.Shows("line 300."));
    Scroll& scroll = game.Find("messages")->Get<List>()->GetScroll();
    EXPECT_LT(scroll.Content()->Object().Children().size(), 10u);

    scroll.SetVertical(1);
    TeamChatMessageUIHandler::Instance->OnPanelOpen();
    game.Advance(0.5);
    EXPECT_TRUE(game.Shows("line 1."));
    game.Tap("toBottom");
    game.Advance(0.5);
    EXPECT_TRUE(game.Shows("line 300."));
    scroll.SetVertical(0.5f);
    game.Advance(4.1);
    EXPECT_FALSE(game.Find("toBottom"));
  });
}

TEST(TeamChat, WhoHasScrolledUpKeepsWhatHeReadsAndIsToldOfTheRest) {
  Play({.data = Social::Member()}, [](Game& game) {
    Chat::Found(game);
    Fields lines;
    for (int line = 1; line <= 320; ++line) lines[Concat(1000 + line)] = Concat("ChatType:line ", line, ".");
    lines["1310"] = "RequestingHeartType:0/5/";
    Chat::Plant(game, Chat::PathOf("61"), lines);
    Chat::Open(game);
    game.Advance(1.5);
    game.Find("messages")->Get<List>()->ShowItem(Chat::Rows(game) - 11);
    game.Advance(0.3);
    ASSERT_TRUE(game.Find("help"));
    const auto place = [&] { return game.Find("help")->Get<Rect>()->ScreenBox().Center().y; };
    const float before = place();
    // For each of these messages, the oldest one leaves the list.
    for (int line = 0; line < 3; ++line) Chat::Post(game, "62", Chat::Now() + line, "ChatType:hello");
    Village::Operator().At(Chat::PathOf("61")).Update({{"1310", "RequestingHeartType:1/5/{1_62:1},"}});
    game.Advance(5);
    EXPECT_NEAR(place(), before, 0.5f);
    EXPECT_EQ(game.Text("toBottom/badge/amount"), "3");

    // The player's own message scrolls the list to its end.
    Chat::Write(game, "coming!");
    EXPECT_TRUE(game.Shows("coming!"));
    EXPECT_FALSE(game.Find("toBottom"));

    game.Find("messages")->Get<Scroll>()->SetVertical(1);
    game.Advance(0.5);
    game.Back();
    game.Advance(1);
    Social::OpenCommunity(game);
    EXPECT_TRUE(game.Shows("coming!"));
  });
}

TEST(TeamChat, WhatWasSaidInOneSecondStandsInOneOrderOnAllPhones) {
  Chat::Enter([](Game& game) {
    const int64_t second = Chat::Now() - 5;
    for (const char* const sender : {"63", "61", "62"}) Chat::Post(game, sender, second, Concat("ChatType:", sender));
    std::vector<std::string> order;
    for (const MessagePtr& message : TeamChatMessageUIHandler::Instance->chatMessageDatas)
      order.push_back(message->UserID);
    EXPECT_THAT(order, ElementsAre("61", "62", "63"));
  });
}

TEST(TeamChat, ASeededTeamHasJustBeenTalking) {
  // This must also be true for a player who reaches the level for teams only after three days.
  DataFolder data = SignedIn(Player().Level(5));
  Play({.data = data}, Social::Arrive);
  data.With("Level", Social::kLevel);
  Play({.data = data, .after = 3 * 86400}, [](Game& game) {
    Social::Arrive(game);
    Social::PutIntoTeam(game);
    Social::OpenCommunity(game);
    Chat::UntilLoaded(game);
    const MessageList& messages = TeamChatMessageUIHandler::Instance->chatMessageDatas;
    ASSERT_GT(messages.size(), 15u);
    EXPECT_EQ(messages.front()->Kind(), MessageType::StartNewTeamType);
    EXPECT_EQ(std::ranges::count(messages, "RequestingHeartType", &MessageTypesClass::Messagetype), 2);
    EXPECT_THAT(Chat::Now() - messages.back()->Messagetime, testing::AllOf(testing::Gt(0), testing::Lt(3600)));
  });
}

TEST(TeamChat, PullingPastTheTopIsToldOnceAndSoIsTheReturn) {
  struct Receiver final : Component, IScrollPositionMessagesReceiver {
    void OnScrollStartPassed() override { heard += "top "; }
    void OnScrollNormalPositionAchieved() override { heard += "normal "; }
    std::string heard;
  };
  Chat::Enter([](Game& game) {
    Chat::Post(game, "61", Chat::Now(), "ChatType:hello");
    GameObject& holder = TeamChatMessageUIHandler::Instance->Object();
    TeamChatMessageUIHandler::Instance->Remove();
    const Receiver& receiver = holder.Add<Receiver>();
    const Vec2 from = game.PointOf("messages");
    game.Drag(from + Vec2(0, 300), from - Vec2(0, 500), 0.6f);
    game.Drag(from - Vec2(0, 300), from + Vec2(0, 500), 0.6f);
    game.Advance(1.5);
    EXPECT_EQ(receiver.heard, "top normal ");
  });
}

TEST(TeamChat, DeletingAllChatsTakesEveryRoot) {
  Chat::Enter([](Game& game) {
    const std::string root = Concat("FBLeaderBoardNew/LeaderBoard/LBChat/", Chat::kTeam);
    Chat::Plant(game, root, {{"made", 1}});
    System::SetDevelopmentBuild(true);
    Team_Chat_Operations::DeleteAllChat();
    EXPECT_TRUE(APIHandler::THIS->isUpdateTeams);
    game.Advance(0.5);
    EXPECT_FALSE(APIHandler::THIS->isUpdateTeams || game.Cloud().Peek(root).IsFound());
  });
}

}  // namespace
