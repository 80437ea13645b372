#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Random.h"
#include "game/meta/mansion/wildlife/WildlifeData.h"

class Animator;
class Tween;

// A creature that flies between its waypoints for ever; they count from its parent.
// Fields: animator (with the states "WaitAnimation" and "MoveAnimation"), body (all that is drawn).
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
  // A series of its own, so that the room never changes a draw of the game.
  Random chance{0};

 private:
  Ref<GameObject> body;
};
