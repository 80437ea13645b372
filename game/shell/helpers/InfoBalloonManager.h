#pragma once

#include <optional>
#include <vector>

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"
#include "game/core/items/ExchangeDataBase.h"

class InfoBalloon;

// Shows the only InfoBalloon of the game. To use it, inject this class. The balloon stays at the object that the player
// has tapped. It hides when that object moves or disappears, and when the player taps or presses the back key.
class InfoBalloonManager final : public Component {
 public:
  // How far the tapped object can move before the balloon hides, in units of the canvas.
  static constexpr float MovementLimit = 20;
  // For this many frames, taps don't hide the balloon. Otherwise the tap that opens it would also hide it.
  static constexpr int FrameWaitAfterCall = 5;

  static void Describe(Description<InfoBalloonManager>& type);

  // `position` is in world coordinates. It only counts until the next frame, in which the balloon moves to `caller`.
  // InfoBalloon::Show explains the other parameters.
  void Show(GameObject& caller, std::vector<ExchangeDataBase> rewards, Vec3 position, bool horizontal = true,
            bool invertDirection = false, bool invertPivotDirection = false,
            std::optional<float> forcedPivotPoint = {});
  void Show(GameObject& caller, std::optional<ExchangeDataBase> mainReward, std::vector<ExchangeDataBase> otherRewards,
            Vec3 position, bool horizontal = true, bool invertDirection = false, bool invertPivotDirection = false,
            std::optional<float> forcedPivotPoint = {});
  void Hide();

  void OnCreated() override;
  void OnUpdate() override;

 private:
  bool ShouldHide() const;

  Ref<::InfoBalloon> InfoBalloon;
  int64_t _frameOfShowCalled = 0;
  Ref<GameObject> _callerSceneObject;
  Vec3 _initialPositionOfCallerSceneObject;
  bool isHiding = false;
};
