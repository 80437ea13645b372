#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/core/services/InjectedBaseService.h"
#include "game/shell/popups/GamePopup.h"
#include "game/shell/popups/KeyCounter.h"

class PopupTemplateManager;
struct Touch;

// Shows, queues, hides and reuses every popup. A show stacks at once; a queued request waits for an empty screen.
//
//   popups->Show<LivesPopup>();
//   popups->Show<ShopPopup>({.callback = {this, &Hud::Refresh}, .IsForReserve = true});
//   popups->Queue<GiftPopup>(200, {.quickParams = {50}});
//   popups->Show("TasksPopup");      // of an area that must not be included
class PopupManager final : public InjectedBaseService<PopupManager> {
 public:
  static constexpr char DefaultCanvasName[] = "MainCanvas";
  static constexpr char DefaultContainerName[] = "PopupContainer";

  // From its initialisation on; one that is injected works before that.
  static inline Ref<PopupManager> Instance;

  static void Describe(Description<PopupManager>& type);

  // A popup of that name that is open already is returned as it is. Without a template or a container: none, an
  // error in the log, and the Callback at once.
  GamePopup* Show(const GamePopupData& popupData, bool IsForReserve = false, bool IsInScene = false,
                  bool IsHidePreviousPopup = false);
  GamePopup* Show(std::string_view name, const PopupOptions& options = {});
  template <class T>
  T* Show(const PopupOptions& options = {}) {
    return dynamic_cast<T*>(Show(TypeName<T>(), options));
  }
  template <class T>
  T* Show(const GamePopupData& popupData, bool IsForReserve, bool IsInScene = false, bool IsHidePreviousPopup = false) {
    return dynamic_cast<T*>(Show(popupData, IsForReserve, IsInScene, IsHidePreviousPopup));
  }

  // Requests of equal priority are shown in the order of their coming.
  void Queue(const GamePopupData& popupData);
  template <class T>
  void Queue(int queuePriority = GamePopupData::kUsualPriority, const PopupOptions& options = {}) {
    Queue(options.ToData(TypeName<T>(), queuePriority));
  }
  void ProcessQueue();
  void ClearQueue() { _popupQueue.clear(); }
  // Counted: a key that was taken twice needs two releases.
  void AddQueueLock(std::string_view key) { _queueLock.AddLock(key); }
  void RemoveQueueLock(std::string_view key);
  // Holds the queue as a token, which comes back at the latest when its owner goes.
  Lock HoldQueue(std::string_view key, Owner owner) { return _queueLock.Take(key, owner); }

  void Hide(GamePopup* popup, bool IsInScene = false);
  template <class T>
  void Hide(bool IsInScene = false) {
    Hide(FindOpen(TypeName<T>()), IsInScene);
  }
  void HideActivePopup();

  // A popup stays the current one while it closes, but is no longer open.
  GamePopup* CurrentPopup() const { return currentPopup; }
  GamePopup* GetActivePopup() const { return currentPopup; }
  bool IsAnyPopupOpen() const { return currentPopup; }
  bool IsPopupInQueueOrOpen() const { return !_popupQueue.empty() || currentPopup; }
  int ActivePopups() const { return int(OpenPopups().size()); }
  // Oldest first.
  std::vector<GamePopup*> OpenPopups() const;
  GamePopup* FindOpen(std::string_view name) const;
  bool IsOpen(std::string_view name) const { return FindOpen(name); }
  bool IsInQueue(std::string_view name) const;
  // Reads the template ahead.
  void EnsureLoaded(std::string_view name);

  template <class T>
  T* GetActivePopup() const {
    return dynamic_cast<T*>(FindOpen(TypeName<T>()));
  }
  template <class T>
  bool IsOpen() const {
    return IsOpen(TypeName<T>());
  }
  template <class T>
  bool IsInQueue() const {
    return IsInQueue(TypeName<T>());
  }
  template <class T>
  void EnsureLoaded() {
    EnsureLoaded(TypeName<T>());
  }

  // After popups were destroyed from outside: forgets them and the reserve, and elects the current one anew.
  void RestoreState();
  // Forgets the open popups and the reserve without touching them.
  void ClearAllPopupsfromcache();

  GameObject* DefaultCanvas();
  GameObject* DefaultContainer();
  void UpdatePopupCanvas(bool isForce);
  // Popups open there for as long as it lives.
  void UseContainer(GameObject& container) { _defaultPopupContainer = &container; }
  // A press on the dimming closes nothing.
  void OnPointerDownToBlocker(const Touch& /*eventData*/) {}

  void OnCreated() override;
  bool CanInitialize() override;
  Routine InitializeManager() override;

 private:
  struct Closing {
    int id;
    Ref<GamePopup> popup;
    std::string name;
  };

  GamePopup* Obtain(const GamePopupData& popupData, bool IsInScene);
  GamePopup* FindReserved(std::string_view templateName) const;
  GamePopup* Reuse(Ref<GamePopup> popup);
  void FinishHide(int id);
  void ElectTopmost();
  std::string QueueReport() const;

  Ref<PopupTemplateManager> _popupTemplateManager;
  Ref<GamePopup> currentPopup;
  std::vector<Ref<GamePopup>> _activePopups;
  // The next to be shown is the last.
  std::vector<GamePopupData> _popupQueue;
  KeyCounter _queueLock{false, "popup queue"};
  Ref<GameObject> _defaultCanvas;
  Ref<GameObject> _defaultPopupContainer;
  std::vector<Ref<GamePopup>> ReservedPopups;
  std::vector<Closing> closing;
  int lastClosingId = 0;
  // A popup is about to take the screen, so the queue must not.
  bool reusing = false;
};
