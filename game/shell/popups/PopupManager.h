#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/core/services/InjectedBaseService.h"
#include "game/shell/popups/GamePopup.h"
#include "game/shell/popups/KeyCounter.h"

class PopupTemplateManager;
struct Touch;

// Shows, queues, hides and reuses all popups. Show opens a popup at once, in front of those that are open. Queue waits
// until no popup is open.
//
//   popups->Show<LivesPopup>();
//   popups->Show<ShopPopup>({.callback = {this, &Hud::Refresh}, .IsForReserve = true});
//   popups->Queue<GiftPopup>(200, {.quickParams = {50}});
//   popups->Show("TasksPopup");      // If this code must not include TasksPopup.
class PopupManager final : public InjectedBaseService<PopupManager> {
 public:
  static constexpr char DefaultCanvasName[] = "MainCanvas";
  static constexpr char DefaultContainerName[] = "PopupContainer";

  // Null until the manager is initialised. Inject the manager to use it earlier.
  static inline Ref<PopupManager> Instance;

  static void Describe(Description<PopupManager>& type);

  // Returns the new popup. If a popup with this name is already open, returns that one and ignores the new data. If
  // there is no template or no container, logs an error, calls the callback at once and returns null.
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

  // Popups with the same priority are shown in the order in which they were queued.
  void Queue(const GamePopupData& popupData);
  template <class T>
  void Queue(int queuePriority = GamePopupData::kUsualPriority, const PopupOptions& options = {}) {
    Queue(options.ToData(TypeName<T>(), queuePriority));
  }
  void ProcessQueue();
  void ClearQueue() { _popupQueue.clear(); }
  // Stops the queue until RemoveQueueLock. If a key was added twice, it must be removed twice.
  void AddQueueLock(std::string_view key) { _queueLock.AddLock(key); }
  void RemoveQueueLock(std::string_view key);
  // Stops the queue until the returned Lock is released or destroyed, or until the owner is gone.
  Lock HoldQueue(std::string_view key, Owner owner) { return _queueLock.Take(key, owner); }

  void Hide(GamePopup* popup, bool IsInScene = false);
  template <class T>
  void Hide(bool IsInScene = false) {
    Hide(FindOpen(TypeName<T>()), IsInScene);
  }
  void HideActivePopup();

  // Returns the popup in front, or null. A popup that is closing still counts here and in IsAnyPopupOpen, but no longer
  // in IsOpen.
  GamePopup* CurrentPopup() const { return currentPopup; }
  GamePopup* GetActivePopup() const { return currentPopup; }
  bool IsAnyPopupOpen() const { return currentPopup; }
  bool IsPopupInQueueOrOpen() const { return !_popupQueue.empty() || currentPopup; }
  int ActivePopups() const { return int(OpenPopups().size()); }
  // Begins with the popup that was opened first.
  std::vector<GamePopup*> OpenPopups() const;
  GamePopup* FindOpen(std::string_view name) const;
  bool IsOpen(std::string_view name) const { return FindOpen(name); }
  bool IsInQueue(std::string_view name) const;
  // Loads the popup's template in advance.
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

  // Call this after popups were destroyed without being closed, for example with their scene. Forgets them and all
  // popups that were kept for reuse, and updates CurrentPopup.
  void RestoreState();
  // Forgets the open popups and those that were kept for reuse. Doesn't close or destroy them.
  void ClearAllPopupsfromcache();

  GameObject* DefaultCanvas();
  GameObject* DefaultContainer();
  void UpdatePopupCanvas(bool isForce);
  // From now on popups open in this container, as long as it exists.
  void UseContainer(GameObject& container) { _defaultPopupContainer = &container; }
  // Does nothing, because a press beside a popup doesn't close it.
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
  // The last one is shown next.
  std::vector<GamePopupData> _popupQueue;
  KeyCounter _queueLock{false, "popup queue"};
  Ref<GameObject> _defaultCanvas;
  Ref<GameObject> _defaultPopupContainer;
  std::vector<Ref<GamePopup>> ReservedPopups;
  std::vector<Closing> closing;
  int lastClosingId = 0;
  // True while Reuse prepares a popup. Meanwhile the queue must not show another one.
  bool reusing = false;
};
