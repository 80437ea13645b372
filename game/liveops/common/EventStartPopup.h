#pragma once

#include "game/liveops/common/EventPopup.h"
#include "game/shell/helpers/ItemAmountPair.h"

class Button;

// The base of a start popup (events/start) with three states: "Start" with a gift, "Play" without, and "Finished".
// Fields: StartButton, CloseButton, StartText, HeartIcon, EventStartQuotet, EventEndQuotet.
// Operations: StartButtonClick (also the back key), ClosePopupClickTimeEventStart (for the cross).
class EventStartPopup : public EventPopup {
 public:
  static void Describe(Description<EventStartPopup>& type);
  // Grants it; it flies from the icon (events/gift).
  static void GiveStartGift(std::string_view event, const ItemAmountPair& gift, GameObject& heartIcon);

  virtual void StartButtonClick() = 0;
  virtual void ClosePopupClickTimeEventStart() = 0;

  void OnEscapePressed() override { StartButtonClick(); }

 protected:
  void ShowState(bool isPlay, bool hasGroup, const ItemAmountPair& gift);
  // True for the first press of either button; both are dead from then on.
  bool TakePress();

  Ref<GameObject> HeartIcon;
  bool isPlayMode = false;
  // This start brings the gift.
  bool isInfiniteHeartLifeAvailble = false;

 private:
  Ref<Button> StartButton;
  Ref<Button> CloseButton;
  Ref<Text> StartText;
  Ref<GameObject> EventStartQuotet;
  Ref<GameObject> EventEndQuotet;
  bool isPressed = false;
};
