#pragma once

#include <vector>

#include "game/liveops/common/EventPopup.h"

class Button;
class CarRaceLane;

// The player's trophy and medal on the button that claims them. Fields: button, RankImg, TrophyImg, ClaimText.
class CarRace_ClaimButton final : public Component {
 public:
  static void Describe(Description<CarRace_ClaimButton>& type);

  // A place without a prize hides it.
  void SetData(int rank, bool isclaimed);

 private:
  Ref<Button> button;
  Ref<Image> RankImg;
  Ref<Image> TrophyImg;
  Ref<Text> ClaimText;
};

// The five lanes. Closing it claims a place that waits; else it drops a race that is over.
class CarRacePlayAreaPopup final : public EventPopup {
 public:
  static void Describe(Description<CarRacePlayAreaPopup>& type);

  void ClaimClick();
  // The cup on the finish line: the player's trophy if he has won one, else what his place would win.
  void CupClick();
  void ClosePlayAreaPopup();

  void OnPopupOpen() override;
  void OnEventEnded() override { NewSetUp(); }
  void OnCloseButtonClick() override { ClosePlayAreaPopup(); }

 private:
  void NewSetUp();
  void SetCarRaceUsers();
  void SetClaimButton();

  // In the order of the race's record.
  std::vector<Ref<CarRaceLane>> userBlocksAr;
  Ref<CarRace_ClaimButton> claimButton;
  Ref<Text> topQuote;
};
