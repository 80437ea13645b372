#pragma once

#include "game/shell/popups/GamePopup.h"

class Particles;
class SkeletonView;
class Text;

// After a won level the piggy bank drops in, takes its coins and goes.
class PiggyBankWinAnimation final : public GamePopup {
 public:
  static void Describe(Description<PiggyBankWinAnimation>& type);

  // Runs once, however the popup ends.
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
