#pragma once

#include "game/shell/popups/GamePopup.h"

class Particles;
class SkeletonView;
class Text;

// Opens after a won level: the piggy bank falls in, takes its new coins, and the popup closes by itself.
class PiggyBankWinAnimation final : public GamePopup {
 public:
  static void Describe(Description<PiggyBankWinAnimation>& type);

  // `action` runs once, when the popup closes by itself or with the back key.
  void SetHideAction(Callback<> action) { actionToCallOnHide = std::move(action); }

  void OnStart() override;
  void OnEscapePressed() override;

 private:
  Routine PlayPiggy();
  Routine PlayEffect();
  void RunHideAction() { std::exchange(actionToCallOnHide, {})(); }

  Ref<SkeletonView> piggyAnimation;
  Ref<SkeletonView> piggyEffectAnimation;
  Ref<Text> addedCoinsText;
  Ref<Text> currentCoinsText;
  Ref<Particles> addCoinsTextParticles;
  std::string fallAnimation;
  std::string collectAnimation;
  std::string idleAnimation;
  std::string startAnimation;
  std::string loopAnimation;
  Callback<> actionToCallOnHide;
};
