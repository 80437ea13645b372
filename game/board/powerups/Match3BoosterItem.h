#pragma once

#include <string>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/shell/helpers/DoubleTap.h"
#include "game/shell/helpers/VideoGiver.h"

class Animator;
class Match3SoundComponent;
class Particles;
class Text;
enum class Match3BoosterType;

NAMED_ENUM(Match3BoosterItemState, None, Selected, Enabled, Disabled);

// The button of one tool beside the board. Its corner shows how many the player has, a tick while the tool is armed, or
// how to get more. A locked tool shows the level that unlocks it.
class Match3BoosterItem final : public Component, public VideoGiver {
 public:
  static void Describe(Description<Match3BoosterItem>& type);

  void SetType(Match3BoosterType type);
  void OnButtonClick();
  // Changes what the button shows. `Selected` arms the tool, so that it strikes the next square that is tapped; the
  // other states disarm it.
  void ChangeState(Match3BoosterItemState newState);
  void UpdateView();
  void ResetView();
  // Counts the shown number up to the number in the wallet.
  void RefreshAfterBuy();
  bool IsSelected() const { return state == Match3BoosterItemState::Selected; }
  void PreSelect() { ChangeState(Match3BoosterItemState::Selected); }
  // True if the tool is unlocked and the player has at least one.
  bool IsAvailable() const;
  void ShowHint();
  void HideHint();

  // Tells a running tutorial that the player has armed this tool.
  static void NotifyTutorial(Match3BoosterType tool);

  void WatchAds() override;
  std::vector<ItemAmountPair> VideoGift() const override;
  void GiveAdWatchReward() override;

  // These two are for developers. The first marks the unlock effect as not shown yet, the second also shows it.
  void TestKey();
  void TestEffectCheck();

  void OnEnabled() override;

  Match3BoosterType boosterType{};

 private:
  // Returns the level that unlocks the tool, or 0 if the player has unlocked it.
  int PendingUnlockLevel() const;
  void CheckState();
  bool CheckUnlock();
  std::string UnlockEffectKey() const;
  bool ReserveAdOffer();
  void PlayAmount(std::string_view animation);
  void OnAmountChanged();
  void Select();
  void GetMore();
  Routine LockWhilePurchasing();
  Routine CountUp();

  Ref<Animator> buttonAnimator;
  Ref<Animator> amountAnimator;
  Ref<Text> boosterCountText;
  Ref<Text> boosterUnlockLvl;
  Ref<Match3SoundComponent> amountIncreaseSound;
  Ref<Particles> unlockedParticle;
  bool isSuppoerWatchAd = false;

  // The number that the button shows. While it counts up, it is lower than the number in the wallet.
  int amount = 0;
  Match3BoosterItemState state = Match3BoosterItemState::None;
  // Ignores the second tap of a double tap, which would undo the first.
  DoubleTap doubleTap;
  bool isBoosterDisabled = false;
  bool isWatchAd = false;
  bool isWatchAdButtonShow = false;
  Running purchase;
  Running countUp;
  Tween stopAnimatorTimer;
};
