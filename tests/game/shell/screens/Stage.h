#pragma once

#include "engine/device/StandIns.h"
#include "engine/objects/GameObject.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/ports/RewardPort.h"
#include "game/shell/helpers/GameExtensions.h"
#include "game/shell/popups/PopupManager.h"
#include "tests/driver/Player.h"

// Runs `body` in an empty scene with popups, the back key's handler and the user panel.
inline void OnStage(const PlayOptions& options, const std::function<void(Game&, PopupManager&)>& body) {
  Play(options, [&](Game& game) {
    if (options.device.platform == Platform::IOS) StandIns::AnswerNext("Permissions.Request", "allow");
    game.Open("PopupStage");
    game.Until("popups can show", [] { return bool(PopupManager::Instance); });
    GameObject::Spawn("screens/UserPanel", Scenes::Find("MainCanvas"))->SetSibling(1);
    GameObject::Spawn("screens/BackKey");
    body(game, *PopupManager::Instance);
  });
}

// Starts reminders, shortcuts and the request for a review, as the main scene does.
inline void StartServices(Game& game) {
  GameObject::Spawn("screens/MainSceneServices");
  game.Step(2);
}

inline void UntilNoPopup(Game& game) {
  game.Until("no popup is open", [] { return !PopupManager::Instance->IsAnyPopupOpen(); });
}

inline int Coins() { return DataStoreManager::GetAmount(ScoreTypeEnum::Coin); }

inline int TimesOpened(const std::string& address) { return StandIns::Count("System.OpenAddress " + address); }

// Adds rewards to the player's balances at once, like the game's side panel. But the test has to call `collect` when
// their animation should end.
struct SlowRewards final : Tracked, RewardPort {
  SlowRewards() { StandIn(this); }
  void MoveItemInScreen(const std::vector<ItemAmountPair>& items, Callback<> action, std::string_view, bool) override {
    GameExtensions::AddInInventory(items);
    collect = action;
  }

  Callback<> collect;
};
