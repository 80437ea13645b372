#pragma once

#include <deque>
#include <string>

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/time/Routine.h"
#include "game/shell/turns/Turns.h"

class GameConfigManager;
class PopupManager;
class Signals;

enum class AutoOpenSignalType { TO_DO_MAP_TASK };

// One entry of the session-start list: a popup, or an action. After an action the list goes on only if that calls
// OpenNextPanel.
struct AutoOpenData {
  AutoOpenData() = default;
  explicit AutoOpenData(std::string popupClass);
  AutoOpenData(std::string popupClass, bool onlyCallFromCloseClick)
      : autoOpenClassType(std::move(popupClass)), onlyCallFromCloseClick(onlyCallFromCloseClick) {}
  explicit AutoOpenData(Callback<> action) : actionToCallOnOpen(std::move(action)) {}

  // The name of the popup's class, or empty.
  std::string autoOpenClassType;
  Callback<> actionToCallOnOpen;
  Callback<> actionToCallOnCloseBtnClick;
  // The list goes on only when the popup is closed by its close button.
  bool onlyCallFromCloseClick = false;
};

// Whenever the main scene is complete, lists what the player should see and opens it, each popup's close the next.
// It also counts how often, and on how many days, the game was opened. Field: showAfterLevels.
class PopUpAutoOpenManager final : public Component {
 public:
  using PopUpAutoOpenEvents = Event<>;
  using PopUpAutoOpenTypeEvents = Event<AutoOpenSignalType>;

  static constexpr char LastGameOpenedDayKey[] = "LastGameOpenedDay";
  static constexpr char TotalSessionCountKey[] = "TotalSessionCountKey";
  static constexpr char TotalGameOpenedDayCountKey[] = "TotalGameOpenedDayCount";
  static constexpr char LastOffersAutoOpenedDayKey[] = "LastOffersAutoOpenedDay";

  static inline Ref<PopUpAutoOpenManager> Instance;
  // How the last level was left. The start of the next clears both.
  static inline bool IsLevelExited = false;
  static inline bool IsLevelFailed = false;
  // While the rewards are being listed: the moment for InsertInQueue.
  static inline PopUpAutoOpenEvents onPopUpAlwaysAddCheck;
  // The last entry is over, or there was none.
  static inline PopUpAutoOpenEvents onListEnded;
  // The list itself raises neither of these.
  static inline PopUpAutoOpenEvents onPopUpOnceAddCheck;
  static inline PopUpAutoOpenTypeEvents onCheckForAutoOpens;

  static void Describe(Description<PopUpAutoOpenManager>& type);
  static int GetTotalSessionCount();
  static int GetTotalGameOpenedDayCount();
  static void RaiseOnPopUpAlwaysAddCheck() { onPopUpAlwaysAddCheck.Raise(); }

  // Gives input back and runs the action; then, in its turn, builds the list anew and opens its first entry.
  void CheckForAutoOpenPopups(const Callback<>& actionToCallOnAutoOpenFinish = {});
  // A popup that is on the list already is not added again.
  void InsertInQueue(AutoOpenData baseAutoOpenData);
  void InsertInFront(AutoOpenData entry) { autoOpenDatas.push_front(std::move(entry)); }
  void OpenNextPanel();
  // What has not opened waits for the next list.
  void StopAutoOpen();
  bool IsAutoOpenRunning() const { return !autoOpenDatas.empty(); }
  // This arrival's list has been made, or a press has sent it away: who comes later must not wait for it.
  bool IsListDecided() const { return isListDecided; }
  void CheckForBoosterUnlock();

  // Entries that others may add.
  void AutoOpenLevelPopUp();
  void CheckForAutoOpenTasksPopUp();
  bool CanAutoOpenTasksPopUp() const;

  // For the developer's panels.
  void CheckAuto();
  void ClearData();

  void OnCreated() override;
  void OnStart() override;

 private:
  void StartMainSceneSteps();
  Routine HearEarlyPress();
  void EndLanding();
  Routine OpenInTurn();
  void BuildList();
  void AddEventEntries();
  void AddRewardClaimEntries();
  void AddWelcomeBack();
  void AddDailyRewardAndWheel();
  void AddStarterPack();
  void StartAutoOpen();
  void ShowPopUp(const AutoOpenData& entry);
  bool IsListed(std::string_view popupClass) const;

  // Without a network the missing area cannot come: it is offered once, not after every level.
  static inline bool wasAreaOfferedOffline = false;
  // The present room serves as well, so a download that fails is not tried again after every level.
  static inline bool wasUpdateOffered = false;
  // When rewards were last listed.
  static inline int dayOfRewards = 0;

  Ref<PopupManager> popupManager;
  Ref<GameConfigManager> settings;
  Ref<Signals> signals;
  // The level from which rewards are listed.
  int showAfterLevels = 3;
  std::deque<AutoOpenData> autoOpenDatas;
  bool isListOpen = false;
  bool isListDecided = false;
  Running opening;
  // While the last level's earnings land.
  Turn landing;
  bool isLanding = false;
};
