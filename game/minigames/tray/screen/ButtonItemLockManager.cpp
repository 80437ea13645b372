/*
 * Switches the parts of a booster button between the locked, open and plus-only looks. No look is
 * stored here, so the last call decides what is visible.
 */
#include "game/minigames/tray/screen/ButtonItemLockManager.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"

REGISTER(ButtonItemLockManager);

void ButtonItemLockManager::Describe(Description<ButtonItemLockManager>& type) {
  using Self = ButtonItemLockManager;
  type.Field("listObj_Opens", &Self::listObj_Opens)
      .Field("listObj_Locks", &Self::listObj_Locks)
      .Field("countObj", &Self::countObj)
      .Field("txtCount", &Self::txtCount)
      .Field("addObj", &Self::addObj)
      .Field("levelText", &Self::levelText);
}

void ButtonItemLockManager::ShowButtonItem_Lock(bool isLock) {
  for (const Ref<GameObject>& part : listObj_Locks) part->SetActive(isLock);
  for (const Ref<GameObject>& part : listObj_Opens) part->SetActive(!isLock);
}

void ButtonItemLockManager::SetUnlockLevel(int level) { levelText->SetTerm("Lv{0}", level); }

void ButtonItemLockManager::ShowAddIcon() {
  // This call hides the lock parts but shows the open ones, so the loop after it must hide those
  // again. addObj comes last and ends up visible even if it is in one of the lists.
  ShowButtonItem_Lock(false);
  for (const Ref<GameObject>& part : listObj_Opens) part->SetActive(false);
  addObj->SetActive(true);
}

void ButtonItemLockManager::ShowCount(int stock) {
  txtCount->SetText(stock > 0 ? Concat(stock) : "+");
  countObj->SetActive(stock > 0);
  addObj->SetActive(stock <= 0);
}
