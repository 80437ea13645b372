#pragma once

#include <memory>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"

class RopeItemModel;
class SpriteView;

class RopeItemView final : public Component {
 public:
  static void Describe(Description<RopeItemView>& type);

  // Shows the rope with the picture and the knobs for its direction.
  void RopeWall(const RopeItemModel& model);
  void PlayDestroyAudio() const;

  Ref<GameObject> wallObjectTransform;
  Ref<SpriteView> ObjectRenderer;
  SpritePtr HorizontalSprite;
  SpritePtr VerticalSprite;
  Ref<GameObject> HorizontalDot;
  Ref<GameObject> VerticleDot;
};

// The controller on the object of a rope.
class RopeItemController : public Component {
 public:
  static void Describe(Description<RopeItemController>& type);

  virtual void SetModel(std::shared_ptr<RopeItemModel> model);

  Ref<RopeItemView> wallView;
  std::shared_ptr<RopeItemModel> RopeModel;
};
