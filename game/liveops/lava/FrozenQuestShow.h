#pragma once

#include "engine/motion/Tween.h"
#include "game/shell/popups/GamePopup.h"

class FrozenQuestPlayerUI;

// The base of FrozenQuestMatchmakingPopUp and FrozenQuestResultPopUp. Their parts pop in one after another. Only a tap
// at the end closes the popup and leads on.
class FrozenQuestShow : public GamePopup {
 public:
  static void Describe(Description<FrozenQuestShow>& type);

  // For developers: plays the popup's animation again after a second.
  void Tst_Animation();

  void OnEscapePressed() override {}

 protected:
  static constexpr float timeDelayBetweenObjects = 0.1f;
  static constexpr float scaleUpTime = 0.18f;
  static constexpr float scaleTimeController = 0.5f;

  virtual void Continue() = 0;

  // Hides the other players' pins and gives them faces. Then lets the fixed parts and the player's own pin pop in.
  Tween PlayInAnimation();
  Tween Pop(GameObject& object);
  Tween OnPlayTapToContinueButtonAnimation();

  std::vector<Ref<FrozenQuestPlayerUI>> botsPlayersProfiles;
  std::vector<Ref<GameObject>> scaleUpAnimationObjects;

 private:
  void OnButtonClick_TapToContinue();

  Ref<FrozenQuestPlayerUI> myPlayerProfile;
  Ref<GameObject> tapToContinueObject;
  bool takesTap = false;
};
