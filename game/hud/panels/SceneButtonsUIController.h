#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/board/powerups/AddRemoveLock.h"

class SceneButtonsUI;
class Signals;
struct SceneButtonsUI_DisplaySignal;

// Locks on parts of the HUD, such as its touches. Each lock has a key, usually the name of a popup. A part is free
// again when no key locks it any more.
class SceneButtonsUIController final : public Component {
 public:
  static inline Ref<SceneButtonsUIController> Instance;
  static void Describe(Description<SceneButtonsUIController>& type);

  void OnHudDisplaySignal(const SceneButtonsUI_DisplaySignal& signal);
  bool IsBlackShowImageOn() const;

  void TurnOnUIBlackBackShadow(bool on);
  void PlayEventCollectionEffects(Callback<> done);
  void ShowButtons(bool force);
  bool IsAllUIButtonHidden() const;
  void Reveal();
  void HideAllPanels();
  void HideDownloadButton();
  void HideAllFor(std::string_view key);
  void ShowAllFor(std::string_view key);
  void ShowOnlyCountersFor(std::string_view key);
  // Call this when a popup that fills the screen opens or closes. While it is open, the HUD stays behind it, even if a
  // lock has brought the HUD in front of the popups.
  void SetCovered(bool isCovered);

  void OnStart() override;

 private:
  void BindLocks();
  void PlaceAmongPopups();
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
  bool _isCovered = false;
};
