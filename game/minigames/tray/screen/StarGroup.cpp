/*
 * Keeps a score from 0 to SCORE_MAX and shows it as the fill of an image. InitStarGroup must come
 * first: it supplies the level's settings and starts the countdown. After that, AddScore restarts
 * a pause of `timeA`, and once this has passed, OnUpdate drains the score frame by frame.
 */
#include "game/minigames/tray/screen/StarGroup.h"

#include <algorithm>

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"

REGISTER(StarGroup);

namespace {

constexpr float kRefillSeconds = 0.2f;
constexpr float kJustBelowAStar = 0.01f;

bool IsATutorialDue() {
  return Config::CheckTutorial_1() || Config::CheckTutorial_2() || Config::CheckTutorial_3() ||
         Config::CheckTutorial_4();
}

}  // namespace

void StarGroup::Describe(Description<StarGroup>& type) {
  type.Field("imgProgress", &StarGroup::imgProgress).Field("currStar", &StarGroup::currStar);
}

void StarGroup::InitStarGroup(const ConfigLevelGame& config) {
  configLevelGame = config;
  score = SCORE_MAX;
  isCountDownTime = true;
  UpdateScore();
}

void StarGroup::OnUpdate() {
  if (!Config::IsPlaying() || IsATutorialDue()) return;
  countDownTimeA += Clock::Delta();
  if (!isCountDownTime || countDownTimeA <= configLevelGame.timeA) return;
  score = std::max(0.f, score - ConfigLevelGame::scoreInterval_Decrease * Clock::Delta());
  // At zero the countdown stops, and AddScore then returns early, so only InitStarGroup can fill
  // the bar again.
  isCountDownTime = score > 0;
  UpdateScore();
}

void StarGroup::UpdateScore() { imgProgress->SetFill(score / SCORE_MAX); }

void StarGroup::AddScore() {
  if (!isCountDownTime) return;
  countDownTimeA = 0;
  score = std::min(SCORE_MAX, score + ConfigLevelGame::scoreInterval_Increase);
  // Keeps the score below the next star. This never happens at present, because `currStar` always stays at 3.
  const std::vector<float>& thresholds = configLevelGame.listScrore_Stars;
  if (score < SCORE_MAX && currStar + 1 < int(thresholds.size())) {
    score = std::min(score, thresholds[currStar + 1] - kJustBelowAStar);
  }
  // Ends a refill that is still running; otherwise two tweens would set the same fill during quick
  // matches.
  Tween::KillAll(imgProgress->Object());
  Tween::Fill(imgProgress, score / SCORE_MAX, kRefillSeconds).SetEase(Ease::Linear);
}
