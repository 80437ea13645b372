/*
 * Turns requests to show, hide or block parts of the HUD into keyed locks, and passes the other
 * HUD calls on to the objects that carry them out. Cutscenes, skin selection and the calls with a
 * key fire a display signal on the bus. OnHudDisplaySignal receives it and adds or removes the key
 * on each lock, and the lock's action then changes the HUD. ShowButtons and HideAllPanels take
 * another path, the request stack of HudHideShowController, which knows nothing of these keys.
 */
#include "game/hud/panels/SceneButtonsUIController.h"

#include "engine/inject/Signals.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "game/hud/events/AllEventCollectionEffectManager.h"
#include "game/hud/home/SceneButtonsUI.h"
#include "game/hud/panels/HudHideShowController.h"
#include "game/hud/panels/SceneButtonsUI_DisplaySignal.h"
#include "game/ports/CutscenePort.h"
#include "game/ports/MansionPort.h"

REGISTER(SceneButtonsUIController);

using DisplaySignal = SceneButtonsUI_DisplaySignal;

namespace {

// `lockingValue` is the value that locks. With false, as for ShowLeft, a false adds the key and a
// true removes it; with true, as for NoInteraction, it is the reverse. An optional without a value
// equals neither, so the lock stays as it is.
void Apply(AddRemoveLock& lock, std::string_view key, std::optional<bool> value, bool lockingValue) {
  if (value == lockingValue) lock.AddLock(key);
  if (value == !lockingValue) lock.RemoveLock(key);
}

}  // namespace

void SceneButtonsUIController::Describe(Description<SceneButtonsUIController>& type) {
  type.Inject(&SceneButtonsUIController::_signalBus)
      .Field("Hud", &SceneButtonsUIController::Hud)
      .Field("LifeArea", &SceneButtonsUIController::LifeArea)
      .Field("StarArea", &SceneButtonsUIController::StarArea);
}

void SceneButtonsUIController::OnStart() {
  Instance = this;
  // The locks need their actions before the first signal can arrive, so bind them before
  // subscribing.
  BindLocks();
  _signalBus->Subscribe(this, &SceneButtonsUIController::OnHudDisplaySignal);
  CutscenePort::Get().ListenToCutscenes({this, &SceneButtonsUIController::OnCutsceneSignal});
  MansionPort::Get().ListenToSkinSelection({this, &SceneButtonsUIController::OnSkinSelection});
}

void SceneButtonsUIController::BindLocks() {
  _topLeft.Action = {Hud, &SceneButtonsUI::SetActiveTopLeftArea};
  _topRight.Action = {Hud, &SceneButtonsUI::SetActiveTopRightArea};
  _bottom.Action = {Hud, &SceneButtonsUI::SetActiveBottomArea};
  _left.Action = {Hud, &SceneButtonsUI::SetActiveLeftArea};
  _right.Action = {Hud, &SceneButtonsUI::SetActiveRightArea};
  _noInteraction.Action = {Hud, &SceneButtonsUI::SetInteractions};
  // `open` is true when no key holds the lock, so the lives and stars disappear while CoinOnly is
  // locked.
  _coinOnly.Action = {this, [this](bool open) {
                        LifeArea->SetActive(open);
                        StarArea->SetActive(open);
                      }};
  // The argument is ignored because the place also depends on `_isCovered`.
  _bringFront.Action = {this, [this](bool) { PlaceAmongPopups(); }};
}

void SceneButtonsUIController::PlaceAmongPopups() {
  // For this lock, not being open means that some key wants the HUD in front. A covering popup
  // still wins over it.
  const bool isInFront = !_bringFront.Open && !_isCovered;
  // Later siblings are drawn over earlier ones. With 5 children, index 4 is in front of all others
  // and index 0 behind them.
  Object().SetSibling(isInFront ? Object().Parent()->ChildCount() - 1 : 0);
}

void SceneButtonsUIController::SetCovered(bool isCovered) {
  _isCovered = isCovered;
  // Without a lock that brings it to the front, the HUD belongs at the back whether covered or
  // not, so there is nothing to move.
  if (!_bringFront.Open) PlaceAmongPopups();
}

void SceneButtonsUIController::OnHudDisplaySignal(const DisplaySignal& signal) {
  Apply(_topLeft, signal.Key, signal.ShowTopLeft, false);
  Apply(_topRight, signal.Key, signal.ShowTopRight, false);
  Apply(_bottom, signal.Key, signal.ShowBottom, false);
  Apply(_left, signal.Key, signal.ShowLeft, false);
  Apply(_right, signal.Key, signal.ShowRight, false);
  Apply(_noInteraction, signal.Key, signal.NoInteraction, true);
  Apply(_coinOnly, signal.Key, signal.CoinOnly, true);
  Apply(_bringFront, signal.Key, signal.BringHudFront, true);
}

void SceneButtonsUIController::OnCutsceneSignal(bool isStarted) {
  constexpr char kKey[] = "Cutscene";
  // Start and end use the same key, so the end removes just the locks that the start added and
  // leaves those of other senders.
  _signalBus->Fire(isStarted ? DisplaySignal::CreateHideAll(kKey) : DisplaySignal::CreateShowAll(kKey));
}

void SceneButtonsUIController::OnSkinSelection(bool isSelecting) {
  DisplaySignal signal;
  signal.Key = "OnSkinSelection";
  signal.SetShowAll(!isSelecting);
  // This must follow SetShowAll, which sets all five areas. During the selection the top left area
  // thus stays free of this key while the other four are locked.
  signal.ShowTopLeft = true;
  signal.NoInteraction = isSelecting;
  _signalBus->Fire(signal);
}

void SceneButtonsUIController::TurnOnUIBlackBackShadow(bool on) { Hud->BlackShadowImage->SetActive(on); }

bool SceneButtonsUIController::IsBlackShowImageOn() const { return Hud->IsBlackShadowImageVisible(); }

void SceneButtonsUIController::PlayEventCollectionEffects(Callback<> done) {
  AllEventCollectionEffectManager::instance->StartEventCollection(std::move(done));
}

void SceneButtonsUIController::ShowButtons(bool force) { HudHideShowController::Show.Raise(force); }

// The default request hides all seven panels and has no holder, so it stays on the stack until
// Show is raised, for example by ShowButtons.
void SceneButtonsUIController::HideAllPanels() { HudHideShowController::Hide.Raise({}); }

bool SceneButtonsUIController::IsAllUIButtonHidden() const {
  return HudHideShowController::Instance && HudHideShowController::Instance->IsAllUIButtonHidden();
}

void SceneButtonsUIController::Reveal() { Hud->Reveal(); }

void SceneButtonsUIController::HideDownloadButton() { Hud->DownloadButton->SetActive(false); }

void SceneButtonsUIController::HideAllFor(std::string_view key) { _signalBus->Fire(DisplaySignal::CreateHideAll(key)); }

void SceneButtonsUIController::ShowAllFor(std::string_view key) {
  DisplaySignal signal = DisplaySignal::CreateShowAll(key);
  // CreateShowAll sets only the five areas. These two are cleared as well, so that this call also
  // undoes ShowOnlyCountersFor with the same key. CoinOnly has no value and keeps its locks.
  signal.NoInteraction = signal.BringHudFront = false;
  _signalBus->Fire(signal);
}

void SceneButtonsUIController::ShowOnlyCountersFor(std::string_view key) {
  DisplaySignal signal = DisplaySignal::CreateHideAll(key);
  // The same true has two meanings here: it removes the key from the top left lock, but adds it to
  // the other two. The counters are in front, and the HUD takes no touches.
  signal.ShowTopLeft = signal.NoInteraction = signal.BringHudFront = true;
  _signalBus->Fire(signal);
}
