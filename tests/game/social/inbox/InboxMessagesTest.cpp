#include <gmock/gmock.h>
#include "engine/cloud/FieldValue.h"
#include "engine/objects/Scenes.h"
#include "engine/run/Device.h"
#include "engine/ui/Terms.h"
#include "game/core/items/AllEvents.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/items/ScoreTypeEnum.h"
#include "game/core/items/UnlimitedTypeEnum.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/SPrefs.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/deeds/DeedPaths.h"
#include "game/deeds/PlayerDeeds.h"
#include "game/liveops/feed/InboxMessageCard.h"
#include "game/liveops/feed/RewardCollectCard.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/shell/payouts/Payouts.h"
#include "game/social/inbox/InboxHandler.h"
#include "game/social/inbox/InboxMessage.h"
#include "tests/game/social/Social.h"
#include "tools/driver/GameSteps.h"

namespace {

void SeedLetters(Game& game) {
  game.Cloud().SeedText(R"({
    "FBLeaderBoardNew/LeaderBoard/Inbox/639100000000000001": { "messageText": "Apples only", "sendTo": ["IOS"] },
    "FBLeaderBoardNew/LeaderBoard/Inbox/639100000000000002": { "messageSendTime": 639100000000000002,
      "messageText": "A gift", "sendTo": ["Android", "57"], "messageRewardData": [{ "SelectRewardType": 0, "Amount": 75 }] },
    "FBLeaderBoardNew/LeaderBoard/Inbox/639100000000000003": { "messageText": "Later", "sendTo": ["57"], "messageRewardData": 3 },
    "FBLeaderBoardNew/LeaderBoard/Inbox/639100000000000004": { "messageText": "Nobody's", "sendTo": 57 } })");
}

void OpenTab(Game& game, const std::string& tab) {
  game.Tap("inboxButton");
  game.UntilShows("Waiting for you");
  game.Tap(tab);
}

TEST(InboxMessages, StandOnceInTheirOrderHoweverOftenTheTabIsPressed) {
  Social::Enter({.data = Social::Member()}, [](Game& game) {
    SeedLetters(game);
    InboxHandler::instance->AddMessage({.messageText = "A friend"});
    InboxHandler::instance->AddMessage({.messageText = "A friend"});
    game.Cloud().SetDelay(1);
    OpenTab(game, "messagesTab");
    for (const char* const tab : {"messagesTab", "newsTab", "messagesTab"}) {
      game.Tap(tab);
      EXPECT_EQ(game.Find("pages/loader") != nullptr, tab == std::string_view("messagesTab"));
    }
    game.UntilShows("A gift");
    game.Advance(2);
    std::vector<std::string> texts;
    for (const InboxMessage& message : InboxHandler::instance->inboxMessages) texts.push_back(message.messageText);
    EXPECT_EQ(texts, (std::vector<std::string>{"inbox.note.teams", "inbox.note.manor", "A gift", "Later", "A friend"}));
    EXPECT_EQ(Scenes::FindAll<InboxMessageCard>().size(), texts.size());
    EXPECT_TRUE(game.Shows(Concat("Version: ", Device::InstalledVersion())));
  });
}

TEST(InboxMessages, ALetterIsAnnouncedFromHomeToItsTabUntilItIsReadAndItsGiftTaken) {
  const DataFolder data = Social::Member();
  Social::Enter({.data = data}, [&](Game& game) {
    game.Prefs().Set("DailyRewardClaimed", 1);
    EXPECT_FALSE(InboxHandler::instance->HasNews());
    SeedLetters(game);
    game.Cloud().FailNext("Get");
    game.Background(20 * 60);
    game.Advance(15);
    EXPECT_TRUE(InboxHandler::instance->HasNews());
    EXPECT_TRUE(game.Find("daily/badge"));
    game.Prefs().Set("DailyRewardClaimed", 0);
    BridgeSignals::OnClaimChanged.Raise(AllEvents::Daily_Reward);
    game.Tap("dock/daily");
    game.Advance(0.5);
    EXPECT_TRUE(game.Find("dockCalendar/mark"));
    EXPECT_TRUE(game.Find("inboxButton/letters")) << "the day's gift hides it from nobody who looks";
    game.Back();
    game.Advance(0.5);
    game.Tap("topLeft/profile");
    game.UntilShows("My profile");
    EXPECT_TRUE(game.Find("tiles/inbox/letters"));
    game.Tap("tiles/inbox");
    game.UntilShows("Waiting for you");
    EXPECT_TRUE(game.Find("messagesTab/mark"));
    game.Tap("messagesTab");
    game.UntilShows("A gift");
    EXPECT_TRUE(game.Find("messagesTab/mark"));
    game.Tap("reward/claim");
    game.Advance(0.5);
    EXPECT_FALSE(game.Find("messagesTab/mark"));
    // A note about a friend request is removed once the player has answered the request.
    InboxHandler::instance->AddMessage({.messageSendTime = 639100000000000009, .messageText = "A friend"});
    EXPECT_TRUE(game.Find("messagesTab/mark"));
    InboxHandler::instance->DropNote("A friend");
    EXPECT_FALSE(game.Find("messagesTab/mark"));
  });
  Social::Enter({.data = data}, [&](Game& game) {
    game.Advance(2);
    EXPECT_FALSE(InboxHandler::instance->HasNews());
  });
}

TEST(InboxMessages, ALetterThatArrivesWhileTheInboxIsOpenIsThereAtTheNextLook) {
  Social::Enter({.data = Social::Member()}, [](Game& game) {
    SeedLetters(game);
    OpenTab(game, "messagesTab");
    game.UntilShows("A gift");
    game.Advance(1);
    game.Tap("newsTab");
    game.Cloud().SeedText(R"({ "FBLeaderBoardNew/LeaderBoard/Inbox/639100000000000005": {
      "messageSendTime": 639100000000000005, "messageText": "A new one", "sendTo": ["57"] } })");
    game.Background(20 * 60);
    game.Advance(2);
    game.Tap("messagesTab");
    game.Advance(1);
    EXPECT_EQ(Scenes::FindAll<InboxMessageCard>().size(), InboxHandler::instance->inboxMessages.size());
  });
}

TEST(InboxMessages, AClaimPaysOnceAndOnlyWhenItIsRecorded) {
  Social::Enter({.data = Social::Member()}, [](Game& game) {
    const auto coins = [] { return DataStoreManager::GetAmount(ScoreTypeEnum::Coin); };
    SeedLetters(game);
    OpenTab(game, "messagesTab");
    game.UntilShows("A gift");
    EXPECT_THAT(game.Text("reward/amount"), testing::HasSubstr("75"));
    game.Cloud().FailNext("Do");
    game.Tap("reward/claim");
    game.UntilShows("Something went wrong");
    EXPECT_EQ(coins(), Social::kCoins);

    auto* const card = game.Find("reward")->GetAbove<InboxMessageCard>();
    card->OnRewardCollectClicked();
    card->OnRewardCollectClicked();
    game.Advance(0.5);
    EXPECT_TRUE(game.Find("reward/claimed") && !game.Find("reward/claim"));
    InboxHandler::instance->MakeUserMessageRewardClaimed("57", "639100000000000002", {});
    game.Advance(0.5);
    EXPECT_EQ(coins(), Social::kCoins + 75);
    EXPECT_TRUE(game.Cloud().Peek(DeedPaths::LetterClaim("639100000000000002", "57")).IsFound());
  });
}

TEST(InboxMessages, LivesWaitUntilThereIsRoomForThem) {
  Social::Enter({.data = Social::Member()}, [](Game& game) {
    game.Cloud().SeedText(R"({ "FBLeaderBoardNew/LeaderBoard/Inbox/639100000000000005": {
        "messageSendTime": 639100000000000005, "messageText": "Take heart", "sendTo": ["57"],
        "messageRewardData": [{ "SelectRewardType": 55, "Amount": 3 }] } })");
    OpenTab(game, "messagesTab");
    game.UntilShows("Take heart");
    game.Tap("reward/claim");
    game.UntilShows("You already have 5 lives or more");
    DataStoreManager::SetAmount(ScoreTypeEnum::Life, -1);
    game.Tap("reward/claim");
    game.UntilShows("There is no room for all these lives yet.");
    DataStoreManager::SetAmount(ScoreTypeEnum::Life, -3);
    game.Tap("reward/claim");
    game.UntilPopup("RibbonRewardScreen");
    EXPECT_EQ(game.Prefs().GetInt("LifeStorage"), 4);
  });
}

TEST(InboxMessages, AClaimThatAKillCutsOffIsPaidAtTheNextStart) {
  const DataFolder data = Social::Member();
  Social::Enter({.data = data}, [](Game& game) {
    SeedLetters(game);
    game.Cloud().FailNext("Do");
    InboxHandler::instance->MakeUserMessageRewardClaimed("57", "639100000000000003", {});
    game.Advance(0.5);
    InboxHandler::instance->MakeUserMessageRewardClaimed("57", "639100000000000002", {});
    const std::string claim = DeedPaths::LetterClaim("639100000000000002", "57");
    game.Until("the claim", [&] { return game.Cloud().Peek(claim).IsFound(); });
    game.Kill();
  });
  for (int start = 0; start < 2; ++start) {
    Social::Enter({.data = data}, [](Game&) {
      EXPECT_EQ(DataStoreManager::GetAmount(ScoreTypeEnum::Coin), Social::kCoins + 75);
      EXPECT_FALSE(SPrefs::HasKey("UnsettledClaims"));
    });
  }
}

TEST(InboxMessages, AClaimWhoseAnswerIsLostIsPaidAtTheNextLook) {
  Social::Enter({.data = Social::Member()}, [](Game& game) {
    const std::string letter = "639100000000000002";
    SeedLetters(game);
    game.Cloud().FailNext("Do");
    InboxHandler::instance->MakeUserMessageRewardClaimed("57", letter, {});
    game.Advance(0.5);
    // The claim reaches the database only after the game has looked for it once.
    InboxHandler::instance->ReadMyInbox();
    game.Advance(0.5);
    const std::string claim = game.Prefs().GetText("UnsettledClaims");
    const DeedCall late = PlayerDeeds::ClaimLetter(letter, claim.substr(claim.rfind('/') + 1));
    EXPECT_TRUE(game.Cloud().Other("57").DoNow(late).IsDone());
    for (int look = 0; look < 2; ++look) {
      InboxHandler::instance->ReadMyInbox();
      game.Advance(0.5);
      EXPECT_EQ(DataStoreManager::GetAmount(ScoreTypeEnum::Coin), Social::kCoins + 75);
    }
  });
}

TEST(InboxMessages, WhatHisOtherDeviceWasPaidForIsNotPaidHereToo) {
  const DataFolder data = Social::Member();
  const std::string letter = "639100000000000002";
  Social::Enter({.data = data}, [&](Game& game) {
    SeedLetters(game);
    game.Cloud().FailNext("Do");
    InboxHandler::instance->MakeUserMessageRewardClaimed("57", letter, {});
    game.Advance(0.5);
    EXPECT_TRUE(SPrefs::HasKey("UnsettledClaims"));
    // Another device has claimed this letter, but the cloud save no longer has a note of it.
    Village::Operator().At(DeedPaths::LetterClaim(letter, "57")).Set({{"Time", 1}});
    game.Advance(0.5);
  });
  Social::Enter({.data = data}, [](Game&) {
    EXPECT_EQ(DataStoreManager::GetAmount(ScoreTypeEnum::Coin), Social::kCoins);
    EXPECT_FALSE(SPrefs::HasKey("UnsettledClaims"));
  });
}

TEST(InboxMessages, OnlyTheOperatorWritesThemAndTheyPayInEveryKind) {
  Social::Enter({.data = Social::Member().Lives(1)}, [](Game& game) {
    using enum InboxRewardDataType::RewardType;
    InboxHandler& inbox = *InboxHandler::instance;
    InboxMessage letter = {.messageSendTime = 639100000000000009, .messageText = "First", .sendTo = {"57"}};
    const auto write = [&] {
      Village::Operator().At(Concat("FBLeaderBoardNew/LeaderBoard/Inbox/", letter.Id())).Set(letter.ToFields());
    };
    // Players can't send letters.
    inbox.SendInboxMessageTo(letter);
    game.UntilShows(Terms::Get("Failed To Send Message"));
    letter.messageRewardData = {{NormalHeart, 2}, {MultiColorBooster, 3}, {Spoon, 9}};
    write();
    inbox.ReadMyInbox();
    game.Advance(0.5);
    EXPECT_EQ(inbox.inboxMessages.back().ToFields(), letter.ToFields());

    const auto balls = [] { return DataStoreManager::GetAmount(Match3BoosterType::MultiColorBooster); };
    const int ballsBefore = balls();
    inbox.MakeUserMessageRewardClaimed("57", letter.Id(), {});
    game.Advance(5);
    EXPECT_EQ(game.Prefs().GetInt("LifeStorage"), 3);
    EXPECT_EQ(balls(), ballsBefore + 3);

    // Each letter pays only once, even if it is written again. So the next one needs an id of its own.
    ++letter.messageSendTime;
    letter.messageRewardData = {{InfiniteHeartTime, 30}};
    write();
    game.Advance(0.5);
    inbox.MakeUserMessageRewardClaimed("57", letter.Id(), {});
    game.Advance(5);
    EXPECT_NEAR(DataStoreManager::GetAmount(UnlimitedTypeEnum::Life), 30 * 60, 10);
  });
}

TEST(InboxMessages, OfflineTheTabSaysWhyItIsEmpty) {
  Play({.data = Social::Member()}, [](Game& game) {
    LevelRoad::GoHome(game);
    game.Tap("inboxButton");
    game.SetOnline(false);
    game.Tap("messagesTab");
    game.UntilShows("Connect to the internet");
  });
}

TEST(InboxNews, AnEventHasOneCardWhileItCanBePlayed) {
  Play({.data = Social::Member()}, [](Game& game) {
    LevelRoad::GoHome(game);
    OpenTab(game, "newsTab");
    const struct {
      EventStatus status;
      size_t cards;
    } steps[] = {{EventStatus::notActive, 0},
                 {EventStatus::active, 1},
                 {EventStatus::activeAndCanCollect, 1},
                 {EventStatus::completedAndCollected, 0},
                 {EventStatus::available, 1}};
    for (const auto& [status, cards] : steps) {
      GameDelegates::Raise_OnEventDataUpdate({.eventName = "Achievements", .status = status});
      game.Advance(0.6);
      EXPECT_EQ(Scenes::FindAll<RewardCollectCard>().size(), cards) << int(status);
    }
  });
}

}  // namespace
