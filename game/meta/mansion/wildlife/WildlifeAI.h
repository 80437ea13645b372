#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Random.h"
#include "game/meta/mansion/wildlife/WildlifeData.h"

class Animator;
class Tween;

// Base class for an animal that flies between its waypoints forever. The waypoints are relative to its parent.
// `animator` needs the states "WaitAnimation" and "MoveAnimation", and `body` holds everything that is drawn.
class WildlifeAI : public Component {
 public:
  static void Describe(Description<WildlifeAI>& type);

  virtual void Init(const WildlifeData& wildlifeData) = 0;
  void Show();
  void Hide();

  void OnCreated() override;

 protected:
  static constexpr char kMoveState[] = "MoveAnimation";
  static constexpr char kWaitState[] = "WaitAnimation";

  Tween Leg(Vec3 from, Vec3 to, float speed);
  float WaitOf(const WildlifeData& record) { return chance.Next(record.minWaitSeconds, record.maxWaitSeconds); }

  Ref<Animator> animator;
  // The animals have their own random numbers, so that they don't change those of the rest of the game.
  Random chance{0};

 private:
  Ref<GameObject> body;
};
