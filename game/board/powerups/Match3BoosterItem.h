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

// The button of one tool beside the board. Its corner shows the count, a tick while the tool is armed, or how to get
// more; a locked one shows its level.
class Match3BoosterItem final : public Component, public VideoGiver {
 public:
  static void Describe(Description<Match3BoosterItem>& type);

  void SetType(Match3BoosterType type);
  void OnButtonClick();
  // Arms or disarms the tool.
  void ChangeState(Match3BoosterItemState newState);
  void UpdateView();
  void ResetView();
  // Counts up to what the wallet holds now.
  void RefreshAfterBuy();
  bool IsSelected() const { return state == Match3BoosterItemState::Selected; }
  void PreSelect() { ChangeState(Match3BoosterItemState::Selected); }
  // Unlocked, and there is one in the wallet.
  bool IsAvailable() const;
  void ShowHint();
  void HideHint();

  // The running lesson may wait for this tool to be armed.
  static void NotifyTutorial(Match3BoosterType tool);

  void WatchAds() override;
  std::vector<ItemAmountPair> VideoGift() const override;
  void GiveAdWatchReward() override;

  // For developers: the unlock effect is due again; the second also shows it.
  void TestKey();
  void TestEffectCheck();

  void OnEnabled() override;

  Match3BoosterType boosterType{};

 private:
  // The level that brings it; 0 once the player has it.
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

  // As shown; it lags behind the wallet while it counts up.
  int amount = 0;
  Match3BoosterItemState state = Match3BoosterItemState::None;
  // A second tap would lay down the tool that the first one took, or take it again.
  DoubleTap doubleTap;
  bool isBoosterDisabled = false;
  bool isWatchAd = false;
  bool isWatchAdButtonShow = false;
  Running purchase;
  Running countUp;
  Tween stopAnimatorTimer;
};
