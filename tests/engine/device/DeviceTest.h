#pragma once

#include "engine/device/StandIns.h"
#include "engine/objects/Scenes.h"
#include "engine/ui/Text.h"
#include "tests/engine/ui/UiTest.h"

class DeviceTest : public UiTest {
 protected:
  static GameObject* OnCard(std::string_view path) {
    const GameObject* const screen = Scenes::Find("DeviceScreen(Clone)");
    return screen ? screen->Find(path) : nullptr;
  }
  static std::string TextOnCard(std::string_view path) { return Ref<GameObject>(OnCard(path))->Get<Text>()->Shown(); }

  // Taps a button on the device's card, after waiting until the card is open. Then waits until the card has closed.
  void TapOnCard(std::string_view path) {
    Advance(0.4);
    Tap(Ref<GameObject>(OnCard(path))->Get<Rect>()->ScreenBox().Center() - OnScreen({}));
    Advance(0.3);
  }

  std::string trace;
};
