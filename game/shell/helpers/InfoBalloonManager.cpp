/*
 * Ties the balloon to the object that was tapped. Show records the frame, the caller and the
 * caller's position, and leaves the display to InfoBalloon. After that, OnUpdate either moves the
 * balloon to the caller or starts to hide it, until isHiding stops both.
 */
#include "game/shell/helpers/InfoBalloonManager.h"

#include <cmath>

#include "engine/input/Input.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "game/shell/helpers/InfoBalloon.h"

REGISTER(InfoBalloonManager);

void InfoBalloonManager::Describe(Description<InfoBalloonManager>& type) {
  type.Field("InfoBalloon", &InfoBalloonManager::InfoBalloon).Call("Hide", &InfoBalloonManager::Hide);
}

void InfoBalloonManager::Show(GameObject& caller, std::vector<ExchangeDataBase> rewards, Vec3 position, bool horizontal,
                              bool invertDirection, bool invertPivotDirection, std::optional<float> forcedPivotPoint) {
  Show(caller, std::nullopt, std::move(rewards), position, horizontal, invertDirection, invertPivotDirection,
       forcedPivotPoint);
}

void InfoBalloonManager::Show(GameObject& caller, std::optional<ExchangeDataBase> mainReward,
                              std::vector<ExchangeDataBase> otherRewards, Vec3 position, bool horizontal,
                              bool invertDirection, bool invertPivotDirection, std::optional<float> forcedPivotPoint) {
  _frameOfShowCalled = Clock::Frame();
  _callerSceneObject = &caller;
  _initialPositionOfCallerSceneObject = caller.Position();
  isHiding = false;
  // The callback activates this object from within InfoBalloon::Show, after the previous tween has
  // been completed. Done earlier, it could be undone by the callback of an unfinished Hide.
  InfoBalloon->Show(mainReward, std::move(otherRewards), position, horizontal, invertDirection, invertPivotDirection,
                    forcedPivotPoint, {this, [this] { Object().SetActive(true); }});
}

void InfoBalloonManager::Hide() {
  // While the balloon shrinks, this keeps OnUpdate from calling Hide again and restarting the
  // tween.
  isHiding = true;
  InfoBalloon->Hide({this, [this] { Object().SetActive(false); }});
}

void InfoBalloonManager::OnCreated() {
  InfoBalloon->Object().SetActive(false);
  Object().SetActive(false);
}

void InfoBalloonManager::OnUpdate() {
  if (isHiding) return;
  // Must come before the next line, which uses the caller without a test: ShouldHide returns true
  // if the caller is gone.
  if (ShouldHide()) return Hide();
  InfoBalloon->Object().SetPosition(_callerSceneObject->Position());
}

bool InfoBalloonManager::ShouldHide() const {
  if (!_callerSceneObject || !_callerSceneObject->IsActiveInTree()) return true;
  const float moved =
      Distance(_callerSceneObject->Position(), Vec3()) - Distance(_initialPositionOfCallerSceneObject, Vec3());
  // The scale converts canvas units to world units. At a scale of 0.01, the limit of 20 becomes
  // 0.2.
  if (std::abs(moved) > MovementLimit * Object().Scale().y) return true;
  // After a Show in frame 100, taps count from frame 106 on. The back key counts at once.
  return Input::BackPressed() || (Input::TouchBegan() && Clock::Frame() - _frameOfShowCalled > FrameWaitAfterCall);
}
