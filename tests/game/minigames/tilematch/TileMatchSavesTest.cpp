#include <array>
#include <string>

#include "engine/draw/Camera.h"
#include "engine/files/UserFiles.h"
#include "engine/inject/Container.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"
#include "game/core/items/ITEMHELP_TYPE.h"
#include "game/core/items/PUType.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/minigames/kit/save/SaveController.h"
#include "game/minigames/tilematch/flow/GameController.h"
#include "game/minigames/tilematch/flow/LevelController.h"
#include "game/minigames/tilematch/powerups/PUController.h"
#include "game/minigames/tray/Config.h"
#include "game/services/accounts/cloudsave/BoughtItems.h"
#include "game/services/accounts/cloudsave/DataDeletion.h"
#include "game/services/accounts/cloudsave/IFirebaseDataSave.h"
#include "game/services/accounts/cloudsave/SharedBalances.h"
#include "tests/driver/Play.h"
#include "tests/driver/TileMatchPlayer.h"
#include "tests/game/minigames/tilematch/TileMatchStage.h"
#include "tests/game/services/accounts/SharedCloud.h"
#include "tools/driver/GameSteps.h"

namespace tilematch {

namespace {

TEST(TileMatch, WhatIsBoughtOrWonSurvivesAKill) {
  const PlayOptions options;
  Play(options, [](Game& game) {
    EnterTileMatch(game, 2);
    const int price = PriceOf(PUType::Undo);
    PUController::ResetPowerUp(PUType::Undo);
    game.Prefs().Set(DBKeys::CoinStorage, price - 1);
    game.Tap("Undo");
    game.Tap("purchase/buy");
    game.Tap("UIIAPStore/close");
    game.Prefs().Set(DBKeys::CoinStorage, price + 20);
    BoughtItems::Note({{RewardableItemEnum::Coin, price + 20}});
    int spent = 0;
    GameDelegates::onCoinsUsedInGame.Add(Forever(), [&](int coins) { spent += coins; });
    game.Tap("purchase/buy");
    EXPECT_EQ(game.Text("UIGame/coins/amount"), "20");
    EXPECT_EQ(spent, price);
    EXPECT_EQ(BoughtItems::Unsaved().at("powerUp_Undo"), 3) << "for bought coins";
    game.Kill();
  });
  Play(options, [](Game& game) {
    EnterTileMatch(game, 2);
    EXPECT_EQ(Stock(PUType::Undo), 3);
    EXPECT_EQ(Coins(), 20);
    ASSERT_TRUE(WinTileMatchLevel(game));
    game.Kill();
  });
  Play(options, [](Game& game) {
    EnterTileMatch(game, 2);
    const int reward = LevelController::Level()->coinsReward;
    EXPECT_EQ(Coins(), 20 + reward);
    game.Tap("Shuffle");
    AwaitBoard(game);
    ASSERT_TRUE(WinTileMatchLevel(game));
    EXPECT_EQ(Coins(), 20 + reward + reward / 4) << "a level that was won before pays a quarter";
    game.Tap("next");
    AwaitBoard(game);
    game.Tap("Shuffle");
    game.Step(2);
    game.Kill();
  });
  Play(options, [](Game& game) {
    EnterTileMatch(game, 3);
    EXPECT_EQ(Stock(PUType::Shuffle), 1);
  });
}

// Stores power-ups as older versions did, in a file on the device.
void KeepInFile(PUType type, int amount) {
  SaveController::Initialise(false);
  const std::string record = Concat("powerUp_", EnumName(type));
  SaveController::GetGlobalSave()->saveObjects.push_back(
      {.hash = StableHash(record), .json = Concat(R"({"Amount":)", amount, "}")});
}

TEST(TileMatch, HisPowerUpsAreTheSameOnAllDevices) {
  const SharedCloud cloud;
  const DataFolder phone = SignedIn(Player().Level(5));
  const DataFolder tablet = SignedIn(Player().Level(5));
  const auto play = [&](const char* device, const DataFolder& data, int inFile, int uses, int left) {
    SCOPED_TRACE(device);
    Play(cloud.On(device, data), [&](Game& game) {
      if (inFile > 0) KeepInFile(PUType::Hint, inFile);
      EnterTileMatch(game, 2);
      for (int use = 0; use < uses; ++use) {
        EXPECT_TRUE(PUController::UsePowerUp(PUType::Hint));
        AwaitBoard(game);
        game.Advance(2);
      }
      GameController::ReturnToMenu();
      game.UntilScene("MainScene", 60);
      const auto saved = [] { return SharedCloud::Progress("57", "GameOtherIntData")["Tile_powerUp_Hint"].Int(); };
      game.Until("the copy has it", [&] { return saved() == left; }, 60);
      EXPECT_EQ(game.Prefs().GetInt("powerUp_Hint"), left);
    });
  };
  play("phone", phone, 8, 1, 7);
  // Every player starts with three, so only two of the five in this file are added.
  play("tablet", tablet, 5, 0, 7 + 2);
  play("phone", phone, 0, 2, 7);
  play("tablet", tablet, 0, 0, 7);
}

TEST(TileMatch, WhatHeHasUsedUpIsUsedUpOnHisNextDeviceToo) {
  const SharedCloud cloud;
  const Player phone = Player().Level(5).With("powerUp_Hint", 0).With("SHUFFLE", 0);
  Play(cloud.On("phone", SignedIn(phone)), [](Game& game) {
    GameSteps::GoHome(game);
    Container::Process().Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
    game.Advance(3);
  });
  Play(cloud.On("tablet", SignedIn(Player().Level(5))), [](Game& game) {
    EnterTileMatch(game, 2);
    EXPECT_EQ(Stock(PUType::Hint), 0);
    EXPECT_EQ(Config::GetCount_ItemHelp(ITEMHELP_TYPE::SHUFFLE), 0);
    // The phone has never stored how many Undo and Suggest the player has, so these are still the start amounts. The
    // repair of a damaged save must not take them away.
    EXPECT_EQ(Stock(PUType::Undo), 3);
    SharedBalances::MendBalances();
    EXPECT_EQ(Config::GetCount_ItemHelp(ITEMHELP_TYPE::SUGGEST), 4);
  });
}

TEST(TileMatch, WhatAGuestHasBoughtComesToTheNextPlayerOnTopOfHisFirstPowerUps) {
  Play({.data = Player().Level(5)}, [](Game& game) {
    GameSteps::GoHome(game);
    BoughtItems::Add({{"powerUp_Hint", 2}});
    EnterTileMatch(game, 2);
    EXPECT_EQ(Stock(PUType::Hint), 3 + 2);
  });
}

TEST(TileMatch, WhoBeginsOnTwoDevicesApartBeginsWithOneGift) {
  const SharedCloud cloud;
  const auto save = [](Game& game) {
    Container::Process().Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
    game.Advance(3);
  };
  const auto beginInTunnel = [&](Game& game) {
    GameSteps::GoHome(game);
    save(game);
    game.SetOnline(false);
    EnterTileMatch(game, 2);
    Config::SetCount_ItemHelp(ITEMHELP_TYPE::SHUFFLE, -1);
  };
  const PlayOptions phone = cloud.On("phone", SignedIn(Player().Level(5)));
  Play(phone, beginInTunnel);
  Play(cloud.On("tablet", SignedIn(Player().Level(5))), [&](Game& game) {
    beginInTunnel(game);
    PUController::AddPowerUp(PUType::Hint, 3);
    game.SetOnline(true);
    game.Advance(5);
    save(game);
  });
  Play(phone, [&](Game& game) {
    EnterTileMatch(game, 2);
    EXPECT_EQ(Config::GetCount_ItemHelp(ITEMHELP_TYPE::SHUFFLE), 2);
    EXPECT_EQ(Stock(PUType::Hint), 6);
    EXPECT_EQ((std::array{Stock(PUType::Undo), Stock(PUType::Shuffle), Stock(PUType::ExtraSlot)}),
              (std::array{3, 3, 1}));
  });
}

TEST(TileMatch, ALessonThatIsLeftGivesItsPowerUpsBack) {
  Play({}, [](Game& game) {
    EnterTileMatch(game, 1);
    for (int guard = 0; guard < 100 && !game.Shows("Use a hint"); ++guard) {
      if (const GameObject* const hand = Scenes::Find("Pointers/hand"))
        game.TapAt(Camera::Main()->WorldToScreen(hand->Position()));
      game.Advance(0.2);
    }
    game.Tap("Hint");
    PUController::AddPowerUp(PUType::Hint, 9);
    GameController::ReturnToMenu();
    game.UntilScene("PreLoader");
    EnterTileMatch(game, 2);
    EXPECT_EQ(Stock(PUType::Hint), 3 + 9) << "with what he has bought meanwhile";
    EXPECT_EQ(Stock(PUType::Shuffle), 3);
  });
}

TEST(TileMatch, DeletingThePlayersDataTakesTheSaveAlong) {
  Play({}, [](Game& game) {
    GameSteps::GoHome(game);
    UserFiles::Write(SaveController::SAVE_FILE_NAME, "{}");
    DataDeletion::OnWipe.Raise();
    EXPECT_FALSE(UserFiles::Exists(SaveController::SAVE_FILE_NAME));

    // If the network was away, the deletion may end while the player is in a level. The game restarts only some seconds
    // later.
    EnterTileMatch(game, 20);
    EXPECT_TRUE(game.Find("UIGame/note"));
    DataDeletion::OnWipe.Raise();
    game.Advance(6);
  });
}

}  // namespace

}  // namespace tilematch
