/*
 * Shows the booster's lock picture and stock, and passes a tap on to GamePlayManager, which
 * checks, spends and adds the slot. The stock is drawn at the start and again on
 * Config::OnGranted, so a piece granted during the level appears without a reload.
 */
#include "game/minigames/tray/screen/AddSlotBooster.h"

#include "engine/draw/Sprite.h"
#include "engine/files/Assets.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/items/ITEMHELP_TYPE.h"
#include "game/minigames/shared/TileGames.h"
#include "game/minigames/tray/screen/GamePlayManager.h"
#include "game/shell/popups/ToastMessageController.h"

REGISTER(AddSlotBooster);

void AddSlotBooster::Describe(Description<AddSlotBooster>& type) {
  type.Field("viewImage", &AddSlotBooster::viewImage)
      .Field("sprites", &AddSlotBooster::sprites)
      .Field("txtCount", &AddSlotBooster::txtCount)
      .Call("OnTapped", &AddSlotBooster::OnTapped);
}

bool AddSlotBooster::IsLocked() { return Config::currLevel < Config::AddSlotBoosterUnlockLevel; }

void AddSlotBooster::OnStart() {
  // The bool is the index: false picks picture 0, true picks picture 1.
  viewImage->SetSprite(sprites[IsLocked()]);
  Config::OnGranted.Add(this, &AddSlotBooster::ShowStock);
  ShowStock();
}

void AddSlotBooster::ShowStock() {
  const int stock = Config::GetCount_ItemHelp(ITEMHELP_TYPE::AddOneSlot);
  txtCount->SetText(Concat(stock));
  txtCount->Object().Parent()->SetActive(stock > 0 && !IsLocked());
}

void AddSlotBooster::OnTapped() {
  if (IsLocked()) {
    TileGames::Sound("refuse");
    return ToastMessageController::Show(Terms::Get("Unlock Level At {0}", {Config::AddSlotBoosterUnlockLevel}), false);
  }
  // The booster leaves the screen only if the slot was added. After a refusal or an opened offer
  // it stays for another tap.
  if (GamePlayManager::instance && GamePlayManager::instance->TouchAddOneSlot()) Object().SetActive(false);
}
