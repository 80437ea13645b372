#pragma once

#include "engine/objects/Component.h"
#include "game/board/powerups/AddRemoveLock.h"
#include "game/ports/HudPort.h"

class SceneButtonsUI;
class Signals;
struct SceneButtonsUI_DisplaySignal;

// The keyed locks of the HUD, and what the lower areas see of it. An area is open while no key holds it.
class SceneButtonsUIController final : public Component, public HudPort {
 public:
  static void Describe(Description<SceneButtonsUIController>& type);

  void OnHudDisplaySignal(const SceneButtonsUI_DisplaySignal& signal);
  bool IsBlackShowImageOn() const;

  void TurnOnUIBlackBackShadow(bool on) override;
  void PlayEventCollectionEffects(Callback<> done) override;
  void ShowButtons(bool force) override;
  bool IsAllUIButtonHidden() const override;
  void Reveal() override;
  void HideAllPanels() override;
  void HideDownloadButton() override;
  void HideAllFor(std::string_view key) override;
  void ShowAllFor(std::string_view key) override;
  void ShowOnlyCountersFor(std::string_view key) override;

  void OnStart() override;

 private:
  void BindLocks();
  void OnCutsceneSignal(bool isStarted);
  void OnSkinSelection(bool isSelecting);

  Ref<Signals> _signalBus;
  Ref<SceneButtonsUI> Hud;
  Ref<GameObject> LifeArea;
  Ref<GameObject> StarArea;
  AddRemoveLock _topLeft;
  AddRemoveLock _topRight;
  AddRemoveLock _bottom;
  AddRemoveLock _left;
  AddRemoveLock _right;
  AddRemoveLock _bringFront;
  AddRemoveLock _noInteraction;
  AddRemoveLock _coinOnly;
};
