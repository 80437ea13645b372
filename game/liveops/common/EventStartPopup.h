#pragma once

#include "game/liveops/common/EventPopup.h"
#include "game/shell/helpers/ItemAmountPair.h"

class Button;

// The base of a contest's start popup (events/start). The button has one of three texts:
//   "Start": the player joins the contest, and gets a gift for that.
//   "Play": the player has joined already.
//   "Finished": the contest is over.
class EventStartPopup : public EventPopup {
 public:
  static void Describe(Description<EventStartPopup>& type);
  // Pays the gift, and shows it flying away from `heartIcon`.
  static void GiveStartGift(std::string_view event, const ItemAmountPair& gift, GameObject& heartIcon);

  // The first one runs for the start button and for the back key, the second one for the cross.
  virtual void StartButtonClick() = 0;
  virtual void ClosePopupClickTimeEventStart() = 0;

  void OnEscapePressed() override { StartButtonClick(); }

 protected:
  void ShowState(bool isPlay, bool hasGroup, const ItemAmountPair& gift);
  // Returns true for the first press of the start or close button, and then disables both. Call this first when one of
  // them is pressed.
  bool TakePress();

  Ref<GameObject> HeartIcon;
  bool isPlayMode = false;
  // True if the player gets the gift for joining now.
  bool isInfiniteHeartLifeAvailble = false;

 private:
  Ref<Button> StartButton;
  Ref<Button> CloseButton;
  Ref<Text> StartText;
  Ref<GameObject> EventStartQuotet;
  Ref<GameObject> EventEndQuotet;
  bool isPressed = false;
};
