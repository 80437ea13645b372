#pragma once

#include <vector>

#include "engine/time/Routine.h"
#include "game/liveops/common/EventHintPopup.h"
#include "game/liveops/common/EventPopup.h"

class Animator;
class RankingRow;

// The popup that starts the race; its cross does so too. Fields: StartText, EndText, ButtonText.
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

// How the race works, with the player's own row. Field: ownRow.
class CarRaceHintPopUp final : public EventHintPopup {
 public:
  static void Describe(Description<CarRaceHintPopUp>& type);

  void OnPopupOpen() override;
  void OnEscapePressed() override {}

 private:
  Ref<RankingRow> ownRow;
};

// The trophy of the player's place; a tap claims it. Fields: trophy, animator.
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

// What a place wins; it goes by itself. Fields: Header, RewardImgAr, RewardText.
class CarRaceRewardInfoPop final : public GamePopup {
 public:
  static void Describe(Description<CarRaceRewardInfoPop>& type);

  // A place without a prize shows the first.
  void SetData(int rank);

  void OnPopupOpen() override;

 private:
  Ref<Text> Header;
  // Each stands in its slot.
  std::vector<Ref<Image>> RewardImgAr;
  std::vector<Ref<Text>> RewardText;
};
