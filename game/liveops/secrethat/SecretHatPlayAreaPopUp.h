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

// The stage of the secret hat: four hats on plates, the ladder and the box. Plates are numbered from 1.
class SecretHatPlayAreaPopUp final : public GamePopup {
 public:
  static constexpr int kHats = 4;
  static void Describe(Description<SecretHatPlayAreaPopUp>& type);

  // Begins a run.
  void Init();
  // Tells the reports how the run was paid for.
  void IsFreerewardSet(bool isFree, int coinsPaid);
  void OpenHatClick(int plateNo);
  // Does nothing from a pick until the hats are ready again.
  void ExitButttonClick();
  // The player goes on after the bunny.
  void OnRetry();
  void LoadHuntHintOn_i_ButtonPress();
  // The prizes are being claimed: no more picks.
  void EndRun();
  void ClosePlayAreaPopup() { Close(); }
  // A second later, behind the falling curtain.
  void CloseBehindCurtain();
  void IdleHat(int plateNo);
  void DownHat(int plateNo);

  void OnPopupOpen() override { Init(); }
  void OnCloseButtonClick() override { ExitButttonClick(); }
  void OnEscapePressed() override;
  void OnDestroyed() override;

 private:
  enum class State { Ready, Picking, Over };

  // The heading and the take button give way to the windows that end a run.
  void ShowCaptions(bool shown);
  void TellWhetherABunnyHides(bool hides);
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
  // Shines behind the picked reward.
  Ref<GameObject> glory;
  Ref<GameObject> takeButton;
  Ref<GameObject> heading;
  Ref<Text> sentence;
  // Gives way to the counter that the prizes fly to.
  Ref<GameObject> wallet;
  Ref<Scroll> LevelCounterScrollView;
  // The scroll's children, from rung 1 upward.
  std::vector<Ref<LevelCounter>> LevelCounterAr;
  Ref<GameObject> SelectedLevelIndicator;
  Ref<HintInfo> TempHintContainer;

  State state = State::Ready;
  // Pressed while a hat was open: he is asked once its prize is in the box.
  bool wantsToLeave = false;
  SecretHatReports reports;
};
