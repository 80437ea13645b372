#pragma once

#include <string>

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/time/Routine.h"

class Text;

// The endless treasure's button on the main screen. It drives the cycle of run and pause.
class EndlessTreasureEventStartCheck final : public Component {
 public:
  static inline Ref<EndlessTreasureEventStartCheck> instance;
  // Once a second.
  static inline Event<const std::string&> onTimerTextChange;

  static void Describe(Description<EndlessTreasureEventStartCheck>& type);
  static bool IsEndlessUnlocked();
  static std::string TimeLeftText();
  static void ResetSaleOfferData();

  // True when the event runs.
  bool CheckEventStatus();
  void EventEnds();

  void OnCreated() override;
  void OnStart() override;

 private:
  Routine CountDown();
  void UpdateButtonInfo();

  Ref<Text> btnTimerTxt;
  // By it a level's window knows that it may offer the treasure. In the pause it is gone.
  Ref<GameObject> offer;
  // The main chain's next card is free.
  Ref<GameObject> badge;
};
