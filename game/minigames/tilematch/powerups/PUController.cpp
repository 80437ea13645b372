#include "game/minigames/tilematch/powerups/PUController.h"

#include "engine/device/System.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/SPrefs.h"
#include "game/minigames/kit/audio/AudioController.h"
#include "game/minigames/kit/currency/Currency.h"
#include "game/minigames/kit/pages/UIController.h"
#include "game/minigames/tilematch/flow/GameController.h"
#include "game/minigames/tilematch/pages/UIGame.h"
#include "game/minigames/tilematch/pages/UIIAPStore.h"
#include "game/minigames/tilematch/powerups/PUUIController.h"
#include "game/services/accounts/cloudsave/BoughtItems.h"

namespace tilematch {

REGISTER(PUController);

void PUController::Describe(Description<PUController>& type) {
  type.Field("database", &PUController::database).Field("activateSound", &PUController::activateSound);
}

void PUController::TakeOverStocks() const {
  constexpr char kTakenOverKey[] = "TileMatchStocksTakenOver";
  if (SPrefs::GetBool(kTakenOverKey)) return;
  for (PUSettings* const settings : database.powerUps) settings->TakeOverStock();
  SPrefs::SetBool(kTakenOverKey, true);
}

void PUController::Initialise() {
  instance = this;
  TakeOverStocks();
  GameObject& behaviorsContainer = GameObject::Create("[POWER UPS]", &Object());
  for (PUSettings* const settings : database.powerUps) {
    settings->InitialiseSave();
    activePowerUps.emplace_back(settings->behaviorTemplate->Spawn<PUBehavior>(&behaviorsContainer))
        ->InitialiseSettings(*settings);
  }
  powerUpsUIController = &UIController::GetPage<UIGame>().PowerUpsUIController();
  powerUpsUIController->Initialise();
}

bool PUController::UsePowerUp(PUType type) {
  PUBehavior* const behavior = GetPowerUpBehavior(type);
  if (!behavior || behavior->IsBusy() || !behavior->Activate()) return false;
  AudioController::PlaySound(instance->activateSound, 0.45f);
  behavior->Settings().UseOne();
  GameDelegates::RaiseOnNewTileMatchBoosterChange(type, -1);
  instance->powerUpsUIController->OnPowerUpUsed(type);
  OnPowerUpUsed.Raise(type);
  return true;
}

bool PUController::PurchasePowerUp(PUType type) {
  const PUBehavior* const behavior = GetPowerUpBehavior(type);
  if (!behavior) return false;
  const CurrencyPrice price{behavior->Settings().currencyType, behavior->Settings().price};
  if (!price.EnoughMoneyOnBalance()) {
    UIController::ShowPage<UIIAPStore>();
    return false;
  }
  BoughtItems::RunCoinPurchase([&] {
    price.SubstractFromBalance();
    GameDelegates::Raise_OnCoinsUsed(behavior->Settings().price);
    AddPowerUp(type, behavior->Settings().purchaseAmount);
  });
  return true;
}

void PUController::AddPowerUp(PUType type, int amount, bool isUpdate) {
  const PUBehavior* const behavior = GetPowerUpBehavior(type);
  if (!behavior) return;
  behavior->Settings().Add(amount);
  GameDelegates::RaiseOnNewTileMatchBoosterChange(type, amount);
  if (isUpdate) UpdateBoosterCount();
}

void PUController::UpdateBoosterCount() { instance->powerUpsUIController->RedrawPanels(); }

void PUController::SetPowerUpAmount(PUType type, int amount) {
  PUBehavior* const behavior = GetPowerUpBehavior(type);
  if (!behavior) return;
  behavior->Settings().SetAmount(amount);
  behavior->SetDirty();
}

void PUController::Lend(PUType type, int amount) {
  PUBehavior* const behavior = GetPowerUpBehavior(type);
  if (!behavior) return;
  behavior->Settings().Lend(amount);
  behavior->SetDirty();
}

void PUController::TakeBackLent() {
  for (PUBehavior* const behavior : ActivePowerUps()) {
    behavior->Settings().Lend({});
    behavior->SetDirty();
  }
}

void PUController::ResetBehaviors() {
  for (PUBehavior* const behavior : ActivePowerUps()) behavior->ResetBehavior();
}

PUBehavior* PUController::GetPowerUpBehavior(PUType type) {
  for (PUBehavior* const behavior : ActivePowerUps()) {
    if (behavior->Settings().type == type) return behavior;
  }
  Log::Warning("[Power Ups]: Power up with type ", EnumName(type), " isn't registered.");
  return nullptr;
}

void PUController::GiveDebugAmount() {
  if (System::IsDevelopmentBuild() && GameController::IsGameActive()) SetAllAmounts(999);
}

void PUController::ResetDebugAmount() {
  if (System::IsDevelopmentBuild()) ResetPowerUps();
}

void PUController::SetAllAmounts(int amount) {
  for (const PUBehavior* const behavior : ActivePowerUps()) SetPowerUpAmount(behavior->Settings().type, amount);
}

}  // namespace tilematch
