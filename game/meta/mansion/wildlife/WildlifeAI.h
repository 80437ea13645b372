#pragma once

#include <memory>

#include "engine/objects/Component.h"
#include "engine/time/Random.h"
#include "game/meta/mansion/wildlife/WildlifeData.h"

class Animator;
class SpriteView;
class Tween;
struct Sprite;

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
  Tween Leg(Vec3 from, Vec3 to, float speed);
  float WaitOf(const WildlifeData& record) { return chance.Next(record.minWaitSeconds, record.maxWaitSeconds); }

  Ref<Animator> animator;
  // Its own, so that the room never changes a draw of the game.
  Random chance{0};

 private:
  Ref<GameObject> body;
};

class MansionBirdsFlyAI final : public WildlifeAI {
 public:
  // It flies only with exactly two waypoints.
  void Init(const WildlifeData& wildlifeData) override;
};

// Further fields: leftSprite, rightSprite (its wings), variants (their pictures).
class MansionButterflys final : public WildlifeAI {
 public:
  static void Describe(Description<MansionButterflys>& type);

  void Init(const WildlifeData& wildlifeData) override;

 private:
  void Rest();
  void SetOffFor(Vec3 waypoint);

  Ref<SpriteView> leftSprite;
  Ref<SpriteView> rightSprite;
  std::vector<std::shared_ptr<const Sprite>> variants;
};
