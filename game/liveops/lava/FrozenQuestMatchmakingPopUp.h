#pragma once

#include "engine/time/Routine.h"
#include "game/liveops/lava/FrozenQuestShow.h"

class Text;

// The search for the other players, right after he has joined. They appear in three groups: the first third of the
// list, then the other two together.
class FrozenQuestMatchmakingPopUp final : public FrozenQuestShow {
 public:
  static void Describe(Description<FrozenQuestMatchmakingPopUp>& type);

  void OnPopupOpen() override { Run(ShowMatchmakingAnimation()); }

 private:
  Routine ShowMatchmakingAnimation();
  Tween OnPlayFindingAnimation();
  void PlayTextAnimation();
  void ShowFound(int players);
  void Continue() override;

  Ref<Text> playersCountText;
  // "Finding ..", as long as that is so.
  Ref<GameObject> searchObject;
  Ref<GameObject> matchMakeParticle;
};
