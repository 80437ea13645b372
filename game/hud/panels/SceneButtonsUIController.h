#pragma once

#include <optional>
#include <set>
#include <string>

#include "engine/objects/Component.h"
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
  // Counts each key once.
  class AreaLock {
   public:
    // Whether it has turned from open to locked, or back. Without a value nothing happens.
    bool Set(const std::string& key, std::optional<bool> value, bool lockingValue);
    bool IsOpen() const { return keys.empty(); }

   private:
    std::set<std::string> keys;
  };

  void OnCutsceneSignal(bool isStarted);
  void OnSkinSelection(bool isSelecting);

  Ref<Signals> _signalBus;
  Ref<SceneButtonsUI> Hud;
  Ref<GameObject> LifeArea;
  Ref<GameObject> StarArea;
  AreaLock _topLeft;
  AreaLock _topRight;
  AreaLock _bottom;
  AreaLock _left;
  AreaLock _right;
  AreaLock _bringFront;
  AreaLock _noInteraction;
  AreaLock _coinOnly;
};
