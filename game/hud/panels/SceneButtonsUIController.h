#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/board/powerups/AddRemoveLock.h"

class SceneButtonsUI;
class Signals;
struct SceneButtonsUI_DisplaySignal;

// The keyed locks of the HUD. An area is open while no key holds it.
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
  // A popup that fills the screen covers also what stands in front.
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
