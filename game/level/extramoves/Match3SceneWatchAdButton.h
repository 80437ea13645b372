#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/ports/IAdRewardProvider.h"

class Text;

// The button beside the board that gives a few moves for an ad, once in a level.
class Match3SceneWatchAdButton final : public Component, public IAdRewardProvider {
 public:
  static void Describe(Description<Match3SceneWatchAdButton>& type);

  void WatchAds() override;
  void GiveAdWatchReward() override;

  void OnStart() override;
  void OnUpdate() override;

 private:
  // Keeps the level from ending until the ad has closed, and one second longer, so that its moves can arrive.
  Routine KeepLevelOpenBehindAd();

  Ref<GameObject> adRewardButton;
  Ref<Text> adRewardMoveText;
};
