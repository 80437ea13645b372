#pragma once

#include <optional>

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/time/Routine.h"
#include "game/shell/turns/Turns.h"

class PopupManager;
class Signals;
struct Greeting;

// Whenever the main scene is complete, shows what is due of the Greetings, one after the other. A press on the main
// screen ends that, and the rest waits for the next homecoming.
// It also counts how often, and on how many days, the game was opened. Field: showAfterLevels.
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
  // The last greeting is over, or there was none.
  static inline Event<> onListEnded;

  static void Describe(Description<PopUpAutoOpenManager>& type);
  static int GetTotalSessionCount();
  static int GetTotalGameOpenedDayCount();

  // Gives input back and runs the action; then, in their turn, lets the greetings come.
  void CheckForAutoOpenPopups(const Callback<>& actionToCallOnAutoOpenFinish = {});
  // The player has gone on to something else.
  void StopAutoOpen();
  bool IsAutoOpenRunning() const { return isRunning; }
  // This arrival's greetings have begun, or a press has sent them away: who comes later must not wait for them.
  bool IsListDecided() const { return isListDecided; }
  // A window has opened by itself at this homecoming.
  bool HasGreeted() const { return hasGreeted; }
  void CheckForBoosterUnlock();

  // For the developer's panels.
  void CheckAuto();
  void ClearData();

  void OnCreated() override;
  void OnStart() override;

 private:
  void StartMainSceneSteps();
  Routine HearEarlyPress();
  void EndLanding();
  Routine Greet();
  void OnReminderPressed();
  Routine KeepPromise();
  bool IsDue(const Greeting& greeting) const;
  bool IsGiftDue() const;
  void Open(const Greeting& greeting);

  Ref<PopupManager> popupManager;
  Ref<Signals> signals;
  // Before that level the player only hears what he must know.
  int showAfterLevels = 3;
  Running talk;
  bool isRunning = false;
  bool isListDecided = false;
  bool hasGreeted = false;
  // While the last level's earnings land.
  Turn landing;
  bool isLanding = false;
  // When there is one, from the landing on.
  std::optional<Turn> gift;
};
