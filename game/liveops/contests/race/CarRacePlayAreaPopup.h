#pragma once

#include <vector>

#include "game/liveops/common/EventPopup.h"

class Button;
class CarRaceLane;

// The button that claims the player's prize, with the medal and trophy of the place.
class CarRace_ClaimButton final : public Component {
 public:
  static void Describe(Description<CarRace_ClaimButton>& type);

  // Hides the button if there is no prize for `rank`.
  void SetData(int rank, bool isclaimed);

 private:
  Ref<Button> button;
  Ref<Image> RankImg;
  Ref<Image> TrophyImg;
  Ref<Text> ClaimText;
};

// The window of the race, with its five lanes. Closing it claims the player's prize. If there is none, closing it
// deletes a race that is over.
class CarRacePlayAreaPopup final : public EventPopup {
 public:
  static void Describe(Description<CarRacePlayAreaPopup>& type);

  void ClaimClick();
  // A press on the cup above the finish line. Shows the trophy that the player can claim, or else the prize for the
  // player's place.
  void CupClick();
  void ClosePlayAreaPopup();

  void OnPopupOpen() override;
  void OnEventEnded() override { NewSetUp(); }
  void OnCloseButtonClick() override { ClosePlayAreaPopup(); }

 private:
  // If the rivals have decided the race in the meantime, closing the window deletes it. So show the player the result
  // first.
  void UpdateRivals() override { SetCarRaceUsers(); }
  void NewSetUp();
  void SetCarRaceUsers();
  void SetClaimButton();

  // In the order of the race's `eventGrpUsers`, so the first one is the player's.
  std::vector<Ref<CarRaceLane>> userBlocksAr;
  Ref<CarRace_ClaimButton> claimButton;
  Ref<Text> topQuote;
};
