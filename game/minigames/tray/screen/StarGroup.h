#pragma once

#include "engine/objects/Component.h"
#include "game/minigames/tray/board/TrayLevel.h"

class Image;

// The score bar. It falls between matches, and rises a little with each match. An empty bar has no consequences: the
// player always gets three stars.
class StarGroup final : public Component {
 public:
  static constexpr float SCORE_MAX = 100;
  static void Describe(Description<StarGroup>& type);

  void InitStarGroup(const ConfigLevelGame& config);
  void AddScore();
  int GetCurrStar() const { return currStar; }
  float Score() const { return score; }

  void OnUpdate() override;

 private:
  void UpdateScore();

  Ref<Image> imgProgress;
  int currStar = 3;
  bool isCountDownTime = false;
  ConfigLevelGame configLevelGame;
  float countDownTimeA = 0;
  float score = SCORE_MAX;
};
