#include "game/hud/panels/SceneButtonsUIController.h"

#include "engine/inject/Signals.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "game/hud/events/AllEventCollectionEffectManager.h"
#include "game/hud/home/SceneButtonsUI.h"
#include "game/hud/panels/HudHideShowController.h"
#include "game/hud/panels/SceneButtonsUI_DisplaySignal.h"
#include "game/ports/MansionPort.h"
#include "game/ports/StoryPort.h"

REGISTER(SceneButtonsUIController);

using DisplaySignal = SceneButtonsUI_DisplaySignal;

bool SceneButtonsUIController::AreaLock::Set(const std::string& key, std::optional<bool> value, bool lockingValue) {
  const bool wasOpen = IsOpen();
  if (value == lockingValue) keys.insert(key);
  if (value == !lockingValue) keys.erase(key);
  return IsOpen() != wasOpen;
}

void SceneButtonsUIController::Describe(Description<SceneButtonsUIController>& type) {
  type.Inject(&SceneButtonsUIController::_signalBus)
      .Field("Hud", &SceneButtonsUIController::Hud)
      .Field("LifeArea", &SceneButtonsUIController::LifeArea)
      .Field("StarArea", &SceneButtonsUIController::StarArea);
}

void SceneButtonsUIController::OnStart() {
  if (!IsProvided()) Provide(this);
  _signalBus->Subscribe(this, &SceneButtonsUIController::OnHudDisplaySignal);
  StoryPort::Get().ListenToCutscenes({this, &SceneButtonsUIController::OnCutsceneSignal});
  MansionPort::Get().ListenToSkinSelection({this, &SceneButtonsUIController::OnSkinSelection});
}

void SceneButtonsUIController::OnHudDisplaySignal(const DisplaySignal& signal) {
  const std::string& key = signal.Key;
  if (_topLeft.Set(key, signal.ShowTopLeft, false)) Hud->SetActiveTopLeftArea(_topLeft.IsOpen());
  if (_topRight.Set(key, signal.ShowTopRight, false)) Hud->SetActiveTopRightArea(_topRight.IsOpen());
  if (_bottom.Set(key, signal.ShowBottom, false)) Hud->SetActiveBottomArea(_bottom.IsOpen());
  if (_left.Set(key, signal.ShowLeft, false)) Hud->SetActiveLeftArea(_left.IsOpen());
  if (_right.Set(key, signal.ShowRight, false)) Hud->SetActiveRightArea(_right.IsOpen());
  if (_noInteraction.Set(key, signal.NoInteraction, true)) Hud->SetInteractions(_noInteraction.IsOpen());
  if (_coinOnly.Set(key, signal.CoinOnly, true)) {
    LifeArea->SetActive(_coinOnly.IsOpen());
    StarArea->SetActive(_coinOnly.IsOpen());
  }
  if (_bringFront.Set(key, signal.BringHudFront, true)) {
    Object().SetSibling(_bringFront.IsOpen() ? 0 : Object().Parent()->ChildCount() - 1);
  }
}

void SceneButtonsUIController::OnCutsceneSignal(bool isStarted) {
  constexpr char kKey[] = "Cutscene";
  _signalBus->Fire(isStarted ? DisplaySignal::CreateHideAll(kKey) : DisplaySignal::CreateShowAll(kKey));
}

void SceneButtonsUIController::OnSkinSelection(bool isSelecting) {
  DisplaySignal signal;
  signal.Key = "OnSkinSelection";
  signal.SetShowAll(!isSelecting);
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

void SceneButtonsUIController::HideAllPanels() { HudHideShowController::Hide.Raise({}); }

bool SceneButtonsUIController::IsAllUIButtonHidden() const {
  return HudHideShowController::Instance && HudHideShowController::Instance->IsAllUIButtonHidden();
}

void SceneButtonsUIController::Reveal() { Hud->Reveal(); }

void SceneButtonsUIController::HideDownloadButton() { Hud->DownloadButton->SetActive(false); }

void SceneButtonsUIController::HideAllFor(std::string_view key) { _signalBus->Fire(DisplaySignal::CreateHideAll(key)); }

void SceneButtonsUIController::ShowAllFor(std::string_view key) {
  DisplaySignal signal = DisplaySignal::CreateShowAll(key);
  signal.NoInteraction = signal.BringHudFront = false;
  _signalBus->Fire(signal);
}

void SceneButtonsUIController::ShowOnlyCountersFor(std::string_view key) {
  DisplaySignal signal = DisplaySignal::CreateHideAll(key);
  signal.ShowTopLeft = signal.NoInteraction = signal.BringHudFront = true;
  _signalBus->Fire(signal);
}
