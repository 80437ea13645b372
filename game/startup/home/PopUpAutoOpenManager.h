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

// An entry in the list of what opens by itself on the main screen: a popup or an action. When a popup closes, the next
// entry follows. After an action it follows only if the action leads to OpenNextPanel.
struct AutoOpenData {
  // The popup's class. For an action, this is only a name.
  std::string autoOpenClassType;
  std::function<void()> actionToCallOnOpen = {};
  // Called before the entry opens, possibly several times. Returns whether it must still open. Without this function it
  // does.
  std::function<bool()> isStillDue = {};
};

// Opens windows by themselves on the main screen. When the main scene is ready, this builds a list and opens one entry
// after the other. Input is blocked until then, so that players who want to go on at once see the list too. This class
// also counts how often, and on how many days, the game was opened.
class PopUpAutoOpenManager final : public Component {
 public:
  static constexpr char LastGameOpenedDayKey[] = "LastGameOpenedDay";
  static constexpr char TotalSessionCountKey[] = "TotalSessionCountKey";
  static constexpr char TotalGameOpenedDayCountKey[] = "TotalGameOpenedDayCount";
  static constexpr char LastOffersAutoOpenedDayKey[] = "LastOffersAutoOpenedDay";

  static inline Ref<PopUpAutoOpenManager> Instance;
  // These two tell how the player has left the last level. The start of the next level resets them.
  static inline bool IsLevelExited = false;
  static inline bool IsLevelFailed = false;
  // Raised while the list is built. Listeners can add their windows with InsertInQueue.
  static inline Event<> onPopUpAlwaysAddCheck;
  // Raised when the last window of the list has closed, or at once if the list is empty.
  static inline Event<> onListEnded;

  static void Describe(Description<PopUpAutoOpenManager>& type);
  static int GetTotalSessionCount();
  static int GetTotalGameOpenedDayCount();
  static void RaiseOnPopUpAlwaysAddCheck() { onPopUpAlwaysAddCheck.Raise(); }
  // Forgets everything about the session, because another player begins.
  static void ForgetSession();

  // Unblocks input, then builds the list and opens its first entry. In spite of its name,
  // `actionToCallOnAutoOpenFinish` is called before that.
  void CheckForAutoOpenPopups(const Callback<>& actionToCallOnAutoOpenFinish = {});
  // Adds an entry at the end, unless there is one with the same name.
  void InsertInQueue(AutoOpenData baseAutoOpenData);
  void OpenNextPanel();
  // Call this when the player has started something else. The rest of the list waits for the next visit to the main
  // screen.
  void StopAutoOpen();
  bool IsAutoOpenRunning() const { return !autoOpenDatas.empty(); }
  // Whether the list for this visit to the main screen has been built. If so, a new entry would come too late.
  bool IsListDecided() const { return isListDecided; }
  void CheckForBoosterUnlock();

  // These two are for the developer tools.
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

  // Entries of interrupted lists. They open at the next visit to the main screen.
  static inline std::vector<AutoOpenData> cutOff;

  Ref<PopupManager> popupManager;
  Ref<Signals> signals;
  // Rewards and offers are in the list from this level on.
  int showAfterLevels = 3;
  std::vector<AutoOpenData> autoOpenDatas;
  Running opening;
  bool isListDecided = false;
  // `landing` is the turn of the points that fly to the event buttons, and `list` that of the next window. See Turns.
  Turn landing;
  Turn list;
};
