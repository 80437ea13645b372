#pragma once

#include "engine/objects/Component.h"
#include "game/ports/HudPort.h"

class LoadingManager;
class PopupManager;
class Text;

// The least that the main scene needs to be played: balances, settings and the way into the level. It removes itself
// when another HUD has taken the port by the time it starts.
class PlainHud final : public Component, public HudPort {
 public:
  static void Describe(Description<PlainHud>& type);

  void OnStart() override;

  void Reveal() override;
  void HideAllPanels() override;
  void ShowButtons(bool force) override;
  bool IsAllUIButtonHidden() const override;

 private:
  void ShowBalances();
  void Play();
  void OpenSettings();
  void OpenUserPanel();

  Ref<LoadingManager> loadingManager;
  Ref<PopupManager> popupManager;
  Ref<Text> lives;
  Ref<Text> stars;
  Ref<Text> coins;
  Ref<Text> level;
  Ref<GameObject> settingsButton;
};
