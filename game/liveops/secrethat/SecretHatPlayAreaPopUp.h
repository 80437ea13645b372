#pragma once

#include <array>

#include "engine/time/Routine.h"
#include "game/liveops/secrethat/SecretHatReports.h"
#include "game/shell/popups/GamePopup.h"

class Button;
class HintInfo;
class LevelCounter;
class PickPlateItem;
class Scroll;
class SecretHatRewardBox;
class SkeletonView;
class Text;

// The window in which the player lifts the hats. It shows four hats on plates, the ladder with its rungs, and the box
// with the prizes. Under a hat is a prize, which takes the player to the next rung, or the bunny, which ends the run.
// In the functions, a `plateNo` counts from 1; `hat` and `picked` count from 0.
class SecretHatPlayAreaPopUp final : public GamePopup {
 public:
  static constexpr int kHats = 4;
  static void Describe(Description<SecretHatPlayAreaPopUp>& type);

  // Begins a new run.
  void Init();
  // Reports to the analytics whether the run is free or was paid for.
  void IsFreerewardSet(bool isFree, int coinsPaid);
  void OpenHatClick(int plateNo);
  // Asks whether the player wants to leave the run. If a hat is being lifted, waits until its prize is in the box.
  void ExitButttonClick();
  // Goes on with the run after the bunny. The player can now lift one of the other hats.
  void OnRetry();
  void LoadHuntHintOn_i_ButtonPress();
  // Ends the play, because the window that pays the prizes has opened. No more hats can be lifted.
  void EndRun();
  void ClosePlayAreaPopup() { Close(); }
  // Lets a curtain fall, and closes this window behind it a second later.
  void CloseBehindCurtain();
  void IdleHat(int plateNo);
  void DownHat(int plateNo);

  void OnPopupOpen() override { Init(); }
  void OnCloseButtonClick() override { ExitButttonClick(); }
  void OnEscapePressed() override;
  void OnDestroyed() override;

 private:
  enum class State { Ready, Picking, Over };

  // Shows or hides the heading and the "Collect and go" button. They are hidden behind the windows that can end a run.
  void ShowCaptions(bool shown);
  void ShowBunnyWarning(bool hides);
  void SetHatsInteractable(bool on);
  void PlayHatAnimation(int hat, std::string_view name);
  bool ShowsBunny(int hat) const;
  void DealRewards(int picked);
  Routine Pick(int picked);
  void RevealOthers(int picked);
  Routine FlyIntoBox(int picked);
  void CloseHats();
  void NextRung();
  void ShowLadder(float seconds);

  std::array<Ref<PickPlateItem>, kHats> PlateRewardItemImages;
  std::array<Ref<SkeletonView>, kHats> hatSpine;
  std::array<Ref<Button>, kHats> hatButton;
  Ref<SecretHatRewardBox> rewardBox;
  Ref<PickPlateItem> tweenMovementTemplate;
  // The rays that shine behind the reward that the player has picked.
  Ref<GameObject> glory;
  Ref<GameObject> takeButton;
  Ref<GameObject> heading;
  Ref<Text> sentence;
  // Shows the player's coins during the run. Hidden at the end, when the prizes fly to another counter.
  Ref<GameObject> wallet;
  Ref<Scroll> LevelCounterScrollView;
  // The rungs of the ladder, beginning with rung 1.
  std::vector<Ref<LevelCounter>> LevelCounterAr;
  Ref<GameObject> SelectedLevelIndicator;
  Ref<HintInfo> TempHintContainer;

  State state = State::Ready;
  // True if the player has pressed the exit button while a hat was being lifted. The question follows when the prize is
  // in the box.
  bool wantsToLeave = false;
  SecretHatReports reports;
};
