#pragma once

#include <functional>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/liveops/teamevents/quest/TeamQuestEvent.h"

class Animator;
class ClickAnimation;
class Scroll;
class SingleTeamQuestInfoUI;
class TeamQuestMainPopUp;

struct SingleQuestViewProgressAnimationData {
  int startValue = 0;
  int endValue = 0;
  int totalScore = 0;
};

// The animations of one quest's note on the board.
class SingleQuestViewUIAnimations final : public Component {
 public:
  static void Describe(Description<SingleQuestViewUIAnimations>& type);

  Routine OnPlayProgressAnimation(SingleQuestViewProgressAnimationData step);
  // The routine ends when the stars begin to burst.
  Routine OnPlayTaskCompleteAnimation();
  void Swing();

  // For development builds. These two play their animation after half a second.
  void Test_ProgressAnimation();
  void Test_TaskCompleteAnimation();

  SingleQuestViewProgressAnimationData testStep{2, 7, 10};

 private:
  Routine PlayAndRest(std::string state);

  Ref<SingleTeamQuestInfoUI> mySingleQuestInfoUI;
  Ref<GameObject> starParticles;
  Ref<Animator> questAnimator;
  float fillAnimationTime = 0.5f;
  float extraClipDelay = 0.2f;
};

// The animations that cross the whole board: scrolling to a quest, its new progress, and the star that flies to the
// team's bar.
class TeamQuestMainPopUpUIAnimation final : public Component {
 public:
  static void Describe(Description<TeamQuestMainPopUpUIAnimation>& type);

  // Shows the quest's new progress. If this finishes the quest, also claims it.
  void OnPlayProgressAnimation(const TeamQuestProgressAnimationData& step);
  // Scrolls to the player's quest. Claims it if it is finished.
  void ShowOwnNote(Ref<SingleTeamQuestInfoUI> note);
  Routine PlayScrollAnimation(Ref<SingleTeamQuestInfoUI> targetUI);
  void OnPlayStarCollectAnimation(const SingleTeamQuestInfoUI& singleTeamQuestInfoUI);

  // For development builds. These three play their animation after half a second, on the quest with the index
  // `Tst_TargetUI`.
  void Tst_PlayProgressAnimation();
  void Tst_PlayStartAnimation();
  void Tst_ScrollAnimation();

  int Tst_TargetUI = 0;
  int Tst_prevVal = 2;
  int Tst_AddVal = 5;
  int Tst_targetVal = 10;
  bool Tst_isTaskCompleted = false;

 private:
  void TryOnNote(std::function<void(SingleTeamQuestInfoUI&)> play);
  Routine PlayStep(TeamQuestProgressAnimationData step);
  Routine ScrollAndClaim(Ref<SingleTeamQuestInfoUI> note);
  static void ClaimIfDue(SingleTeamQuestInfoUI& note);
  void OnAnimationOver();

  Ref<TeamQuestMainPopUp> teamQuestMainPopUp;
  Ref<Scroll> tasksScroll;
  Ref<GameObject> starObject;
  Ref<GameObject> targetPos;
  Ref<GameObject> starParticle;
  Ref<ClickAnimation> barClickAnimation;
  float starStartScale = 0.7f;
  float starMidScale = 1.5f;
  float starEndScale = 0.9f;
  float midJumpDuration = 0.3f;
  float midInterval = 0.15f;
  float endJumpPower = 140;
  float endJumpDuration = 0.55f;
  float scrollAnimationTime = 0.35f;

  Running playing;
  Tween flight;
};
