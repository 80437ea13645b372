/*
 * Finds out at startup whether the screen has an unsafe area at its left or right side, and
 * switches the black bars on request.
 */
#include "game/startup/screen/SafeAreaManager.h"

#include "engine/objects/GameObject.h"
#include "engine/run/Device.h"

REGISTER(SafeAreaManager);

void SafeAreaManager::Describe(Description<SafeAreaManager>& type) {
  type.Field("HasNotch", &SafeAreaManager::HasNotch)
      .Field("_blackBars", &SafeAreaManager::_blackBars)
      .Call("EnableBlackBars", &SafeAreaManager::EnableBlackBars)
      .Call("DisableBlackBars", &SafeAreaManager::DisableBlackBars);
}

Routine SafeAreaManager::InitializeManager() {
  // The |= keeps a true that HasNotch already has, even if the device reports no unsafe sides.
  HasNotch |= Device::Current().unsafe.left > 0 || Device::Current().unsafe.right > 0;
  SetManagerReady();
  co_return;
}

void SafeAreaManager::ShowBlackBars(bool shown) {
  if (!_blackBars) return;
  // Set only when bars exist, so HasBlackBar stays false without them.
  HasBlackBar = shown;
  _blackBars->SetActive(shown);
}
