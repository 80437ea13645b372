#pragma once

#include <string>

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/time/Routine.h"

class Text;

// The button of the endless treasure on the main screen. It also begins and ends the runs and the pauses.
class EndlessTreasureEventStartCheck final : public Component {
 public:
  static inline Ref<EndlessTreasureEventStartCheck> instance;
  // Raised once a second, with the time that is left.
  static inline Event<const std::string&> onTimerTextChange;

  static void Describe(Description<EndlessTreasureEventStartCheck>& type);
  static bool IsEndlessUnlocked();
  static std::string TimeLeftText();
  static void ResetSaleOfferData();

  // Begins a run if there is neither a run nor a pause. Returns true during a run. Returns false in the pause, and if
  // the player has not reached the event yet.
  bool CheckEventStatus();
  void EventEnds();

  void OnCreated() override;
  void OnStart() override;

 private:
  Routine CountDown();
  void UpdateButtonInfo();

  Ref<Text> btnTimerTxt;
  // Active during a run, but not in the pause. It contains a PopupButton. The window of a level looks for that button,
  // and offers the treasure only if it is there.
  Ref<GameObject> offer;
  // Shown if the next card of the main chain is free.
  Ref<GameObject> badge;
};
