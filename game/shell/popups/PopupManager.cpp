/*
 * Shows and closes popups and keeps a queue of those that must wait. Show returns the open popup
 * of that name, or obtains one, fills its Data and starts its animation. Closing has two halves:
 * Hide takes the popup off the open list at once, and FinishHide puts it away or destroys it when
 * the animation has ended. An entry in `closing`, found by its number, links the two. FinishHide
 * ends with ProcessQueue, which shows the next request if nothing is open and no lock is held.
 */
#include "game/shell/popups/PopupManager.h"

#include <algorithm>

#include "engine/app/Report.h"
#include "engine/input/Input.h"
#include "engine/objects/Log.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Template.h"
#include "game/core/app/SceneNames.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/services/InternetChecker.h"
#include "game/ports/AnalyticsPort.h"
#include "game/shell/popups/InScenePopupProvider.h"
#include "game/shell/popups/NonActivePopupContainer.h"
#include "game/shell/popups/PopupEffector.h"
#include "game/shell/popups/PopupTemplateManager.h"

REGISTER(PopupManager);

namespace {

// How long no widget can be pressed after a popup was shown. This is longer than a double tap, whose second tap must
// not press a button of the new popup. Players who were about to press something else don't buy anything by mistake
// either. Buttons that cost something wait longer; see ReadFirst.
constexpr float kSecondsBeforePresses = 0.3f;

bool Holds(const std::vector<Ref<GamePopup>>& popups, const GamePopup* popup) {
  return std::ranges::find(popups, popup, &Ref<GamePopup>::Get) != popups.end();
}

GamePopup* FindInScene(std::string_view name) {
  return InScenePopupProvider::Instance ? InScenePopupProvider::Instance->GetTemplate(name) : nullptr;
}

}  // namespace

void PopupManager::Describe(Description<PopupManager>& type) {
  type.Inject(&PopupManager::_popupTemplateManager).Call("HideActivePopup", &PopupManager::HideActivePopup);
}

void PopupManager::OnCreated() {
  _queueLock.OnOpened().Add(this, &PopupManager::ProcessQueue);
  InternetChecker::OnPopupWanted.Add(this, [this](bool wanted) {
    constexpr char kPopup[] = "NoInternetPopUp";
    if (wanted) return void(Show(kPopup));
    // If the popup isn't open, FindOpen returns null, which Hide accepts.
    Hide(FindOpen(kPopup));
  });
  Report::Add(this, "queued", [this] { return QueueReport(); });
}

bool PopupManager::CanInitialize() { return _popupTemplateManager->IsReady(); }

Routine PopupManager::InitializeManager() {
  Instance = this;
  UpdatePopupCanvas(false);
  SetManagerReady();
  co_return;
}

GamePopup* PopupManager::Show(std::string_view name, const PopupOptions& options) {
  return Show(options.ToData(name), options.IsForReserve, options.IsInScene, options.IsHidePreviousPopup);
}

GamePopup* PopupManager::Show(const GamePopupData& popupData, bool IsForReserve, bool IsInScene,
                              bool IsHidePreviousPopup) {
  if (popupData.Name.empty()) return nullptr;
  AnalyticsPort::Get().LogScreen(popupData.Name);
  DebugClass::DebugNormalMessage("Show Popop ", popupData.Name);
  if (IsHidePreviousPopup) HideActivePopup();
  // The open popup keeps its old Data, so the new parameters and callbacks are not used.
  if (GamePopup* const open = FindOpen(popupData.Name)) return open;

  const Ref<GamePopup> popup = Obtain(popupData, IsInScene);
  if (!popup) {
    Log::Error("Cannot show popup ", popupData.Name);
    // The caller may be waiting for the popup to close, so it gets its callback even though
    // nothing was shown. The queue also goes on, so one bad request doesn't hold up the others.
    popupData.Callback();
    ProcessQueue();
    return nullptr;
  }
  popup->PopupManager = this;
  popup->Data = popupData;
  popup->Object().SetName(popupData.Name);
  // A popup stays reserved until the list is cleared, even if a later Show passes false.
  if (IsForReserve && !Holds(ReservedPopups, popup)) ReservedPopups.push_back(popup);
  _activePopups.push_back(popup);
  currentPopup = popup;
  Input::Block(popup, kSecondsBeforePresses).Keep();

  GameDelegates::RaiseOnPopupOpenClose(false);
  GameDelegates::RaiseonUICurrentPanelChange(popup);
  // A listener of the two events above may have closed or destroyed the popup already. Then there
  // is nothing to animate.
  if (popup && !popup->IsClosing()) Fault::Guard(popupData.Name, "show", [&] { popup->PlayShowAnimation({}); });
  GameDelegates::RaiseonUIPanelOpen();
  return popup;
}

// A popup comes from the scene, from the reserved ones or from a template. If a scene popup isn't
// found, the result is null and no template is tried.
GamePopup* PopupManager::Obtain(const GamePopupData& popupData, bool IsInScene) {
  if (IsInScene) {
    GamePopup* const placed = FindInScene(popupData.Name);
    if (placed) placed->IsInScenePopup = true;
    return Reuse(placed);
  }
  if (GamePopup* const reserved = Reuse(FindReserved(popupData.Name))) return reserved;
  const TemplatePtr source = _popupTemplateManager->GetTemplate(popupData.TemplateName);
  if (!source || !DefaultContainer()) return nullptr;
  const Ref<GameObject> made = &source->Spawn(DefaultContainer());
  GamePopup* const popup = made ? made->Get<GamePopup>() : nullptr;
  // Without a GamePopup the new object is of no use, and nothing else would remove it from the
  // container.
  if (made && !popup) made->Destroy();
  return popup;
}

GamePopup* PopupManager::FindReserved(std::string_view templateName) const {
  for (const Ref<GamePopup>& popup : ReservedPopups) {
    if (popup && popup->Data.TemplateName == templateName && !Holds(_activePopups, popup)) return popup;
  }
  return nullptr;
}

GamePopup* PopupManager::Reuse(Ref<GamePopup> popup) {
  if (!popup) return nullptr;
  // If the popup is still closing, complete that first. Otherwise the popup would be put away after it was shown again.
  const auto running = std::ranges::find(closing, popup.Get(), [](const Closing& entry) { return entry.popup.Get(); });
  if (running != closing.end()) {
    const int id = running->id;
    // FinishHide ends with ProcessQueue. The flag stops that from showing a queued popup in the
    // middle of this Show. The old value is put back afterwards, so a nested call doesn't lift the
    // flag too early.
    const bool wasReusing = std::exchange(reusing, true);
    if (popup->OpenCloseEffector) popup->OpenCloseEffector->ForceCompleteCurrentRunning();
    // If completing the animation has already called FinishHide, the entry is gone and this does
    // nothing. Otherwise, for example if the popup has no effector, this call finishes the
    // closing.
    FinishHide(id);
    reusing = wasReusing;
    // The callbacks and events of the closing may have destroyed the popup.
    if (!popup) return nullptr;
  }
  if (GameObject* const container = DefaultContainer()) popup->Object().SetParent(container, Keep::Local);
  popup->Object().SetSibling(-1);
  popup->Object().SetActive(true);
  popup->ResetMyPosToZero();
  return popup;
}

void PopupManager::Queue(const GamePopupData& popupData) {
  if (!_queueLock.IsOpen() || !_popupQueue.empty()) EnsureLoaded(popupData.Name);
  // The queue is sorted by rising priority and is read from its back. A new request goes before
  // those of equal priority, so they are shown in the order in which they came. If 50 and 100 are
  // waiting, a second 100 goes between them and is shown after the first.
  const auto place = std::ranges::lower_bound(_popupQueue, popupData.QueuePriority, {}, &GamePopupData::QueuePriority);
  _popupQueue.insert(place, popupData);
  ProcessQueue();
}

void PopupManager::ProcessQueue() {
  if (reusing || _popupQueue.empty() || !_queueLock.IsOpen() || ActivePopups() > 0 || !DefaultContainer()) return;
  // The request leaves the queue before Show runs, because Show can lead to another Queue or
  // ProcessQueue call, which changes the vector.
  const GamePopupData next = std::move(_popupQueue.back());
  _popupQueue.pop_back();
  Show(next);
}

void PopupManager::RemoveQueueLock(std::string_view key) {
  _queueLock.RemoveLock(key);
  // Tries the queue even if nobody held the key, in which case OnOpened isn't raised.
  ProcessQueue();
}

void PopupManager::Hide(GamePopup* popup, bool /*IsInScene*/) {
  if (!popup || !popup->IsAlive() || popup->IsClosing()) {
    DebugClass::DebugMessageWithColor("Popup is not visible.", "red");
    return ProcessQueue();
  }
  const int id = ++lastClosingId;
  // A copy, because the popup may be gone by the time it is called: an animation that ends at once
  // leads to FinishHide inside this function.
  const Callback<> callback = popup->Data.Callback;
  // The entry must exist before the animation starts, or a FinishHide that comes at once would
  // find nothing and the popup would stay.
  closing.push_back({id, popup, popup->Object().Name()});
  popup->OnClose();
  std::erase_if(_activePopups, [&](const Ref<GamePopup>& open) { return !open || open.Get() == popup; });
  GameDelegates::RaiseonUIPanelClose();
  popup->CompleteImidiate();
  // The number belongs to this one closing. If Reuse has finished it early and the popup is open
  // again, a late call finds no entry and can't put the popup away.
  popup->PlayHideAnimation({this, [this, id] { FinishHide(id); }});
  callback();
}

// While the current popup is still closing, a second call doesn't close the one below it, as Hide
// turns it down.
void PopupManager::HideActivePopup() {
  if (currentPopup) Hide(currentPopup);
}

void PopupManager::FinishHide(int id) {
  const auto entry = std::ranges::find(closing, id, &Closing::id);
  if (entry == closing.end()) return;
  // The entry is taken out first, because the events below can start or finish other closings and
  // so change `closing`.
  const Closing closed = std::move(*entry);
  closing.erase(entry);

  if (closed.popup && (closed.popup->IsInScenePopup || Holds(ReservedPopups, closed.popup))) {
    GameObject& object = closed.popup->Object();
    if (NonActivePopupContainer::Instance) NonActivePopupContainer::Instance->AddToNonActive(&object);
    // Needed if there is no inactive parent to move the popup to.
    if (object.IsActiveInTree()) object.SetActive(false);
    // ElectTopmost changes nothing if no popup is open, so `currentPopup` would still point to the
    // popup that was put away.
    currentPopup = nullptr;
    GameDelegates::RaiseonUICurrentPanelChange(nullptr);
  } else if (closed.popup) {
    closed.popup->Object().Destroy();
  }
  ElectTopmost();
  DebugClass::DebugNormalMessage("Hide Popop ", closed.name);
  GameDelegates::RaiseOnPopupOpenClose(true);
  // Comes last, so listeners hear of this closing before the next popup opens.
  ProcessQueue();
}

// The list is in the order of showing, so its last entry is the topmost popup.
void PopupManager::ElectTopmost() {
  std::erase_if(_activePopups, [](const Ref<GamePopup>& popup) { return !popup || popup->IsClosing(); });
  if (_activePopups.empty()) return;
  currentPopup = _activePopups.back();
  GameDelegates::RaiseonUICurrentPanelChange(currentPopup);
}

void PopupManager::RestoreState() {
  // Only the list is emptied. A popup that was reserved and isn't part of the scene is now
  // destroyed when it closes.
  ReservedPopups.clear();
  std::erase_if(closing, [](const Closing& entry) { return !entry.popup; });
  ElectTopmost();
}

// Forgets the popups without closing or destroying them, and calls none of their callbacks. The
// queue stays as it is.
void PopupManager::ClearAllPopupsfromcache() {
  ReservedPopups.clear();
  _activePopups.clear();
}

// The result is a copy, so closing a popup while going through it doesn't disturb the loop.
std::vector<GamePopup*> PopupManager::OpenPopups() const {
  std::vector<GamePopup*> open;
  for (const Ref<GamePopup>& popup : _activePopups) {
    if (popup) open.push_back(popup);
  }
  return open;
}

GamePopup* PopupManager::FindOpen(std::string_view name) const {
  for (const Ref<GamePopup>& popup : _activePopups) {
    if (popup && popup->Object().Name() == name) return popup;
  }
  return nullptr;
}

bool PopupManager::IsInQueue(std::string_view name) const {
  return std::ranges::find(_popupQueue, name, &GamePopupData::Name) != _popupQueue.end();
}

void PopupManager::EnsureLoaded(std::string_view name) { _popupTemplateManager->LoadTemplateAsync(name); }

GameObject* PopupManager::DefaultCanvas() {
  if (!_defaultCanvas) _defaultCanvas = Scenes::Find(DefaultCanvasName);
  return _defaultCanvas;
}

// The container is searched for again once the stored one is gone. DefaultCanvas has filled
// `_defaultCanvas` before it is used here.
GameObject* PopupManager::DefaultContainer() {
  if (!_defaultPopupContainer && DefaultCanvas()) _defaultPopupContainer = _defaultCanvas->Find(DefaultContainerName);
  return _defaultPopupContainer;
}

void PopupManager::UpdatePopupCanvas(bool isForce) {
  if (Scenes::Active().Name() == SceneNames::kMinigame) return;
  // Forgetting both makes the calls below search again, even if the old objects still exist.
  if (isForce) _defaultCanvas = _defaultPopupContainer = nullptr;
  if (!DefaultCanvas()) DebugClass::DebugNormalMessage("Cannot find popup canvas");
  if (!DefaultContainer()) DebugClass::DebugNormalMessage("Cannot find popup container");
}

std::string PopupManager::QueueReport() const {
  std::vector<std::string> names;
  // Goes backwards, because the next popup to show is at the back. So the names are listed in the
  // order of showing.
  for (auto request = _popupQueue.rbegin(); request != _popupQueue.rend(); ++request) names.push_back(request->Name);
  return Strings::Join(names, ", ");
}
