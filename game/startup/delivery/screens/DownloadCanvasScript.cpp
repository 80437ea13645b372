/*
 * Decides which area buttons are visible and runs the downloads that they start. A click puts a
 * progress widget on the button and starts DownloadInTurn, which waits until the static
 * `IsDownloadRunning` is free. The widget's callbacks lead to EndTurn, which frees it for the next
 * download. Cutscenes hide the buttons and block clicks, but downloads already requested go on.
 */
#include "game/startup/delivery/screens/DownloadCanvasScript.h"

#include <algorithm>

#include "engine/inject/Signals.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "game/core/app/StartupSignals.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/services/InternetChecker.h"
#include "game/ports/CutscenePort.h"
#include "game/ports/HudPort.h"
#include "game/shell/turns/Turns.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"
#include "game/startup/delivery/screens/BundleDownloadPopup.h"
#include "game/startup/delivery/screens/SmallPopAssetDownload.h"

REGISTER(DownloadCanvasScript);

namespace {

constexpr float kSettleSeconds = 0.1f;
constexpr Vec2 kWidgetPlace{6, 10};

// Switches off the parts of the button and not the whole object, because the progress widget is
// spawned on it and would disappear too. The "number" child is optional.
void SetUsable(GameObject& button, bool usable) {
  button.Get<Image>()->SetEnabled(usable);
  button.Get<Button>()->SetEnabled(usable);
  if (GameObject* const number = button.Find("number")) number->SetActive(usable);
}

}  // namespace

void DownloadButtonState::Describe(Description<DownloadButtonState>& type) {
  type.Field("AreaID", &DownloadButtonState::AreaID).Field("Button", &DownloadButtonState::Button);
}

void DownloadCanvasScript::Describe(Description<DownloadCanvasScript>& type) {
  type.Field("Buttons", &DownloadCanvasScript::Buttons)
      .Field("TestCheckAreaCacheID", &DownloadCanvasScript::TestCheckAreaCacheID)
      .Inject(&DownloadCanvasScript::_signalBus)
      .Call("OnDownloadClick", &DownloadCanvasScript::OnDownloadClick)
      .Call("CheckAreaCache", &DownloadCanvasScript::CheckAreaCache);
}

void DownloadCanvasScript::OnEnabled() {
  subscriptions = std::make_unique<Subscriptions>();
  // The delayed call is tied to `subscriptions`, like the handlers, so that disabling the canvas
  // within this time also cancels it.
  Tween::After(subscriptions.get(), kSettleSeconds, [this] { Subscribe(); });
}

void DownloadCanvasScript::Subscribe() {
  _signalBus->Subscribe<MainSceneLoaderCompleteSignal>(subscriptions.get(), [this] { OnMainSceneLoaded(); });
  CutscenePort::Get().ListenToCutscenes({subscriptions.get(), [this](bool starts) { OnCutsceneSignal(starts); }});
  // The task popup downloads areas too, so update the buttons after that. Don't do it while a button here is
  // downloading: that button disappears at the end of its own download.
  GameDelegates::onAnyAreaDownloaded.Add(subscriptions.get(), [this] {
    if (RunningDowload == 0) CheckForDownloadButton();
  });
}

void DownloadCanvasScript::OnStart() {
  // The first canvas to start takes this place, and a later one doesn't replace it while it is
  // set.
  if (!Instance) Instance = this;
  MaxAreasInGame = MyAssetBundleManager::instance->GetMaxAreaOfAssetBundle();
  if (Buttons.empty()) return;
  CheckForDownloadButton();
  Run(NoteVisibleButtons());
}

Routine DownloadCanvasScript::NoteVisibleButtons() {
  co_await Seconds(kSettleSeconds);
  // Looks once, shortly after OnStart has set the buttons. Until then, and if there are no
  // buttons, the value stays false.
  KeepAliveCanvas = std::ranges::any_of(Buttons, [](const auto& entry) { return entry.Button->IsActive(); });
}

void DownloadCanvasScript::OnUpdate() {
  // Hide the buttons while the card of a new task grows over them.
  const bool isHidden = HudPort::Get().IsAllUIButtonHidden() || Turns::IsSpeaking(TurnOf::NewTasks);
  // Switches the group and not the object, because disabling this component would run OnDisabled
  // and drop the subscriptions.
  Object().Get<Group>()->SetShown(!isHidden);
}

void DownloadCanvasScript::OnDestroyed() {
  // This flag is static and outlives the canvas. If it stayed true, the downloads of the next
  // canvas would wait forever.
  IsDownloadRunning = false;
  RunningDowload = 0;
}

void DownloadCanvasScript::OnDownloadClick(int area) {
  if (isCutsceneRunning) return;
  if (!InternetChecker::IsConnectedtoInternet()) return BundleDownloadPopup::NoInternetToast();
  for (const DownloadButtonState& entry : Buttons) {
    if (entry.AreaID == area) GenerateSmallDownloadPop(area, *entry.Button);
  }
}

void DownloadCanvasScript::CheckForDownloadButton() {
  if (isCutsceneRunning) return;
  for (const DownloadButtonState& entry : Buttons) {
    // The active area itself gets no button. If it is 5, only areas up to 4 can show one.
    const bool isPassed = entry.AreaID < MyAssetBundleManager::ActiveArea();
    entry.Button->SetActive(isPassed && MyAssetBundleManager::instance->NeedsDownload(entry.AreaID));
  }
}

void DownloadCanvasScript::HideDownloadButton() {
  for (const DownloadButtonState& entry : Buttons) entry.Button->SetActive(false);
}

void DownloadCanvasScript::OnCutsceneSignal(bool starts) {
  // Set the flag before updating the buttons, because CheckForDownloadButton does nothing while it
  // is true.
  isCutsceneRunning = starts;
  if (starts) return HideDownloadButton();
  CheckForDownloadButton();
}

void DownloadCanvasScript::GenerateSmallDownloadPop(int area, GameObject& button) {
  const TemplatePtr widgetTemplate = Assets::Load<Template>(AssetBundleSmallPop);
  SmallPopAssetDownload* const widget =
      widgetTemplate ? widgetTemplate->Spawn<SmallPopAssetDownload>(&button) : nullptr;
  // Without a widget the button stays usable, and nothing has been queued.
  if (!widget) return;
  widget->Object().Get<Rect>()->SetAnchoredPosition(kWidgetPlace);
  // Blocks further presses until EndTurn, so that the same button can't queue its area twice.
  SetUsable(button, false);
  RunAlways(DownloadInTurn(area, &button, widget));
}

Routine DownloadCanvasScript::DownloadInTurn(int area, Ref<GameObject> button, Ref<SmallPopAssetDownload> widget) {
  // Count the download before it waits. After three quick presses the count is 3 while one
  // download runs, and the handler in Subscribe leaves the buttons alone until all three have
  // ended.
  ++RunningDowload;
  co_await While([] { return IsDownloadRunning; });
  // Nothing suspends between the end of the wait and this line, so only one waiting routine gets
  // through. The others find the flag set again.
  IsDownloadRunning = true;
  const auto onFail = [this, button, widget] { EndTurn(*button, *widget); };
  const auto onSuccess = [this, area, button, widget] {
    button->SetActive(false);
    DebugClass::DebugErrorMessage("Area Downloaded.....", area);
    if (isCutsceneRunning) isNewAreaDownloaded = true;
    EndTurn(*button, *widget);
  };
  // This routine ends here while the download goes on, so the callbacks hold copies of `button`
  // and `widget`. If the network was lost during the wait, `onFail` runs at once.
  widget->StartDownload(area, {this, onSuccess}, {this, onFail});
}

// Makes the button usable again, even after a success, because an update of the area may need it later.
void DownloadCanvasScript::EndTurn(GameObject& button, SmallPopAssetDownload& widget) {
  SetUsable(button, true);
  widget.Object().Destroy();
  // Lets the next waiting download begin. Success and failure must both come through here, or the
  // queue would stand still.
  IsDownloadRunning = false;
  --RunningDowload;
}

void DownloadCanvasScript::DestroyThisCanvas() { Object().Destroy(); }

void DownloadCanvasScript::CheckAreaCache() const {
  const bool cached = MyAssetBundleManager::instance->IsAreaLocallyCached(TestCheckAreaCacheID);
  DebugClass::DebugErrorMessage(cached ? "Area is Cached Area : " : "Area not cached : ", TestCheckAreaCacheID);
}
