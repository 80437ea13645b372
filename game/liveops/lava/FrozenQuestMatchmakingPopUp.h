#pragma once

#include "engine/time/Routine.h"
#include "game/liveops/lava/FrozenQuestShow.h"

class Text;

// Shows the search for other players, right after the player has joined. Their pins appear in three groups: first the
// first third of botsPlayersProfiles, then the other two thirds at the same time.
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
  // The text "Finding 100 brave players...", which fades out when all are found.
  Ref<GameObject> searchObject;
  Ref<GameObject> matchMakeParticle;
};
