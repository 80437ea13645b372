#include <fstream>
#include <iterator>
#include <numeric>

#include "engine/device/Purchases.h"
#include "engine/device/StandIns.h"
#include "engine/files/UserFiles.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/deeds/DeedPaths.h"
#include "game/social/inbox/InboxHandler.h"
#include "tests/game/services/accounts/SharedCloud.h"
#include "tests/game/services/accounts/histories/BadLine.h"
#include "tests/game/social/teams/Teams.h"
#include "tools/driver/AutoPlay.h"
#include "tools/driver/Game.h"
#include "tools/driver/GameSteps.h"
#include "tools/driver/SignIn.h"

namespace {

// Each request costs the player's battery and the server's time. If the game needs fewer, lower this limit.
constexpr int kMaxRequests = 270;

void WinNextLevel(Game& game) {
  const int level = game.Prefs().GetInt("Level");
  GameSteps::EnterLevel(game, level);
  AutoPlay::Win(game);
  game.UntilPopup("LevelSuccessPopup", 120);
  game.Advance(1);
  GameSteps::GoHome(game);
  game.Advance(10);
}

void BuyCoins(Game& game) {
  const int coins = DataStoreManager::GetAmount(ScoreTypeEnum::Coin);
  StandIns::AnswerNext("Purchases.Buy", "buy");
  Purchases::Current().Buy("coins.1");
  game.Until("the coins are paid", [&] { return DataStoreManager::GetAmount(ScoreTypeEnum::Coin) > coins; });
  game.Advance(20);
}

void PlantCommunity(const std::filesystem::path& documents) {
  EmbeddedDocuments store(documents, {}, Sqlite::Flush::Never);
  for (const std::filesystem::path& content : ::Setup::GameContent()) {
    for (const auto& seed : std::filesystem::directory_iterator(content / "community")) {
      if (seed.path().extension() == ".json")
        EXPECT_EQ(store.AddSeed(ReadWholeFile(seed.path()).value(), seed.path().string(), ::Setup().startUtc,
                                DocumentStore::Notices::Stay),
                  "");
    }
  }
}

// Several parts of the game want the player's record and the team mates as soon as the game starts.
TEST(AStart, ReadsEachRecordOnceAndWritesThePlayersOnce) {
  const SharedCloud cloud;
  PlantCommunity(cloud.File("documents.db"));
  std::shared_ptr<BadLine> line;
  PlayOptions device{.data = Social::Member()};
  device.adjust = [&](::Setup& setup) {
    setup.cloud.documents = line = std::make_shared<BadLine>(cloud.File("documents.db"));
  };
  Play(device, [&](Game& game) {
    // The mate's level is too low for the leaderboards, which would bring the record too.
    Teams::Plant(game, "7", {{"57"}, {"61", 5}});
    game.Cloud().SetDelay(0.1f);
    GameSteps::GoHome(game);
    game.Advance(30);
    EXPECT_EQ(line->CountReads(Village::PathOf("57")), 1);
    EXPECT_EQ(line->CountWrites(Village::PathOf("57")), 1);
    EXPECT_EQ(line->CountReads(Village::PathOf("61")), 1);
  });
}

// Over the years, a player can get dozens of letters with gifts. Whether the player has claimed a gift is stored in a
// document of its own.
TEST(AStart, AsksForTheGiftsOfAllLettersTogether) {
  constexpr int kLetters = 60;
  const SharedCloud cloud;
  std::shared_ptr<BadLine> line;
  PlayOptions device{.data = Social::Member()};
  device.adjust = [&](::Setup& setup) {
    setup.cloud.documents = line = std::make_shared<BadLine>(cloud.File("documents.db"));
  };
  Play(device, [&](Game& game) {
    for (int64_t letter = 639100000000000001; letter <= 639100000000000000 + kLetters; ++letter) {
      const Fields gift = {{"SelectRewardType", 0}, {"Amount", 10}};
      Chat::Plant(game, DeedPaths::Letter(Concat(letter)),
                  {{"messageSendTime", letter},
                   {"sendTo", FieldValue::List({"57"})},
                   {"messageRewardData", FieldValue::List({gift})}});
    }
    const int before = line->CountRequests();
    GameSteps::GoHome(game);
    game.Until("the letters", [] { return InboxHandler::instance->inboxMessages.size() == kLetters; });
    EXPECT_LT(line->CountRequests() - before, kLetters);
  });
}

// The player changes to the other device and back.
TEST(AnEveningOfPlay, StaysWithinItsCloudRequestLimit) {
  const SharedCloud cloud;
  PlantCommunity(cloud.File("documents.db"));
  DataFolder phone = Player().Level(12).Coins(3000).With("NotificationAllowedLevel", 99);
  DataFolder tablet = Player().Level(2).Coins(0).With("NotificationAllowedLevel", 99);
  for (const bool isPhone : {true, false, true}) {
    std::shared_ptr<BadLine> line;
    PlayOptions device = cloud.On(isPhone ? "phone" : "tablet", isPhone ? phone : tablet);
    device.adjust = [&](::Setup& setup) {
      setup.cloud.documents = line = std::make_shared<BadLine>(cloud.File("documents.db"));
    };
    device.after = 600;
    Play(device, [&](Game& game) {
      GameSteps::GoHome(game);
      if (!game.Prefs().Has("Login_UserID")) SignIn::As(game);
      game.Advance(10);
      for (int level = 0; level < 3; ++level) WinNextLevel(game);
      BuyCoins(game);
      DataStoreManager::SetAmount(ScoreTypeEnum::Coin, -900);
      game.Advance(5);
      game.Open("SettingsPopup");
      game.Tap("SettingsPopup/close");
      // The player leaves the game for ten minutes.
      game.Background(600);
      game.Advance(60);
      std::ofstream(cloud.File("requests"), std::ios::app) << line->CountRequests() << " ";
    });
  }
  std::ifstream noted(cloud.File("requests"));
  const std::vector<int> requests(std::istream_iterator<int>(noted), {});
  EXPECT_EQ(requests.size(), 3u);
  EXPECT_LE(std::accumulate(requests.begin(), requests.end(), 0), kMaxRequests) << testing::PrintToString(requests);
}

}  // namespace
