#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/time/Routine.h"
#include "game/shell/turns/Turns.h"

class PopupManager;
class Signals;

// One of the things that open by themselves at home. The next one follows when its popup is hidden; after an action,
// only if that leads to OpenNextPanel.
struct AutoOpenData {
  // The class of the popup; beside an action, a name for it.
  std::string autoOpenClassType;
  std::function<void()> actionToCallOnOpen = {};
  // Asked before it opens at a later homecoming than its own. None: it still is.
  std::function<bool()> isStillDue = {};
};

// Whenever the main scene is complete, builds the list of what opens by itself and opens one after the other. Until
// then nothing can be pressed, so that the list reaches whoever plays on at once. It also counts how often, and on how
// many days, the game was opened. Field: showAfterLevels.
class PopUpAutoOpenManager final : public Component {
 public:
  static constexpr char LastGameOpenedDayKey[] = "LastGameOpenedDay";
  static constexpr char TotalSessionCountKey[] = "TotalSessionCountKey";
  static constexpr char TotalGameOpenedDayCountKey[] = "TotalGameOpenedDayCount";
  static constexpr char LastOffersAutoOpenedDayKey[] = "LastOffersAutoOpenedDay";

  static inline Ref<PopUpAutoOpenManager> Instance;
  // How the last level was left. The start of the next clears both.
  static inline bool IsLevelExited = false;
  static inline bool IsLevelFailed = false;
  // While the rewards' part of the list is built: who has something to show adds it.
  static inline Event<> onPopUpAlwaysAddCheck;
  // The last window of the list is closed, or there was none.
  static inline Event<> onListEnded;

  static void Describe(Description<PopUpAutoOpenManager>& type);
  static int GetTotalSessionCount();
  static int GetTotalGameOpenedDayCount();
  static void RaiseOnPopUpAlwaysAddCheck() { onPopUpAlwaysAddCheck.Raise(); }
  // Forgets the session, as another player begins.
  static void ForgetSession();

  // Gives input back, runs the action, and builds and opens the list.
  void CheckForAutoOpenPopups(const Callback<>& actionToCallOnAutoOpenFinish = {});
  // One of each class.
  void InsertInQueue(AutoOpenData baseAutoOpenData);
  void OpenNextPanel();
  // The player has gone on to something else.
  void StopAutoOpen();
  bool IsAutoOpenRunning() const { return !autoOpenDatas.empty(); }
  // The list of this homecoming has been built: who comes later must not wait for it.
  bool IsListDecided() const { return isListDecided; }
  void CheckForBoosterUnlock();

  // For the developer's panels.
  void CheckAuto();
  void ClearData();

  void OnCreated() override;
  void OnStart() override;
  void OnDestroyed() override { StopAutoOpen(); }

 private:
  void StartMainSceneSteps();
  Routine BeginList();
  void OnReminderPressed();
  void Build();
  void PutFirst(std::vector<AutoOpenData> entries);
  void StartAutoOpen();
  Routine OpenWhenFree();
  void OpenFirst();
  void ShowPopUp(const AutoOpenData& entry);

  // What a window has cut off waits for the next homecoming.
  static inline std::vector<AutoOpenData> cutOff;

  Ref<PopupManager> popupManager;
  Ref<Signals> signals;
  // Before that level the player is shown no rewards and offers.
  int showAfterLevels = 3;
  std::vector<AutoOpenData> autoOpenDatas;
  Running opening;
  bool isListDecided = false;
  // While the last level's earnings land, and until the next window opens.
  Turn landing;
  Turn list;
};
