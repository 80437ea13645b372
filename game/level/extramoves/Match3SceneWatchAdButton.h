#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/ports/IAdRewardProvider.h"

class Text;

// Beside the board: a few moves for an ad, once in a level.
class Match3SceneWatchAdButton final : public Component, public IAdRewardProvider {
 public:
  static void Describe(Description<Match3SceneWatchAdButton>& type);

  void WatchAds() override;
  void GiveAdWatchReward() override;

  void OnStart() override;
  void OnUpdate() override;

 private:
  // Till its moves are there, or it has paid nothing.
  Routine KeepLevelOpenBehindAd();

  Ref<GameObject> adRewardButton;
  Ref<Text> adRewardMoveText;
};
