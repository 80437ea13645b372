#pragma once

#include "engine/motion/Tween.h"
#include "game/shell/popups/GamePopup.h"

class FrozenQuestPlayerUI;

// The base of the lava quest's two shows, in which all pops in by turns. Only the tap at the end leads on.
// Fields: botsPlayersProfiles, myPlayerProfile, tapToContinueObject, scaleUpAnimationObjects.
// Operation: OnButtonClick_TapToContinue.
class FrozenQuestShow : public GamePopup {
 public:
  static void Describe(Description<FrozenQuestShow>& type);

  // For developers: the show again, a second later.
  void Tst_Animation();

  void OnEscapePressed() override {}

 protected:
  static constexpr float timeDelayBetweenObjects = 0.1f;
  static constexpr float scaleUpTime = 0.18f;
  static constexpr float scaleTimeController = 0.5f;

  virtual void Continue() = 0;

  // Hides all, gives the others their faces, and lets the frame and the player pop in.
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
