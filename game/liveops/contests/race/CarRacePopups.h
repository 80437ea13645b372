#pragma once

#include <vector>

#include "engine/time/Routine.h"
#include "game/liveops/common/EventHintPopup.h"
#include "game/liveops/common/EventPopup.h"

class Animator;
class RankingRow;

// The window that invites the player to the race. Its close button starts a race too.
class CarRaceInfoPopup final : public EventPopup {
 public:
  static void Describe(Description<CarRaceInfoPopup>& type);

  void PlayButtonClick();

  void OnPopupOpen() override;
  void OnEventEnded() override { OpenInfoPopup(false); }
  void OnCloseButtonClick() override;

 private:
  void OpenInfoPopup(bool isPlay);
  void WaitForNextPop();

  Ref<GameObject> StartText;
  Ref<GameObject> EndText;
  Ref<Text> ButtonText;
  bool IsPlaying = false;
};

// Explains the race, and shows the player's own row.
class CarRaceHintPopUp final : public EventHintPopup {
 public:
  static void Describe(Description<CarRaceHintPopUp>& type);

  void OnPopupOpen() override;
  void OnEscapePressed() override {}

 private:
  Ref<RankingRow> ownRow;
};

// Shows the trophy that the player has won. A tap claims the prize.
class CarRaceClaimPopup final : public GamePopup {
 public:
  static void Describe(Description<CarRaceClaimPopup>& type);

  void Init(int rank);
  void TapToClaimClick();

  void OnCloseButtonClick() override { TapToClaimClick(); }

 private:
  Ref<Image> trophy;
  Ref<Animator> animator;
  bool isTapped = false;
};

// Shows the prize for a place, and closes by itself.
class CarRaceRewardInfoPop final : public GamePopup {
 public:
  static void Describe(Description<CarRaceRewardInfoPop>& type);

  // If there is no prize for `rank`, shows the first prize.
  void SetData(int rank);

  void OnPopupOpen() override;

 private:
  Ref<Text> Header;
  // The parent of each picture is a slot, which is hidden if there are fewer rewards.
  std::vector<Ref<Image>> RewardImgAr;
  std::vector<Ref<Text>> RewardText;
};
