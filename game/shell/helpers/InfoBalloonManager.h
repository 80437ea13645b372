#pragma once

#include <optional>
#include <vector>

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"
#include "game/core/items/ExchangeDataBase.h"

class InfoBalloon;

// The game's one balloon; inject it. It stays on the tapped object until that moves away or goes, or the player taps
// or presses back.
class InfoBalloonManager final : public Component {
 public:
  // In the units of the canvas.
  static constexpr float MovementLimit = 20;
  // The tap that opened it does not close it.
  static constexpr int FrameWaitAfterCall = 5;

  static void Describe(Description<InfoBalloonManager>& type);

  // `position` is in the world; for the flags see InfoBalloon::Show.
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
