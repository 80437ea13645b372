#pragma once

#include <memory>

#include "game/board/core/animation/BaseAnimationComponent.h"

class Animator;
class BreakableRopeItemModel;
class Template;

class BreakableRopeItemView final : public Component {
 public:
  static void Describe(Description<BreakableRopeItemView>& type);

  void SetBreakableRope(const BreakableRopeItemModel& model);
  void PlayDestroyAudio() const;

  // The rope's picture. It is vertical when it is not turned.
  Ref<GameObject> breakableRopeTransform;
};

// Turns the clip event OnConnectorUpdate into a callback. It comes when a tearing rope lets go of the posts at its
// ends, so that they must change their pictures.
class BreakableRopeItemAnimationComponent final : public BaseAnimationComponent {
 public:
  static void Describe(Description<BreakableRopeItemAnimationComponent>& type);

  void RegisterConnectorUpdateEvent(Callback<> action) { connectorUpdateEvent = std::move(action); }
  void OnConnectorUpdate() { Relay(connectorUpdateEvent); }
  void ClearAnimationActions() override;

 private:
  Callback<> connectorUpdateEvent;
};

// The controller on the object of a breakable rope.
class BreakableRopeItemController : public Component {
 public:
  static void Describe(Description<BreakableRopeItemController>& type);

  virtual void SetModel(std::shared_ptr<BreakableRopeItemModel> model);
  void AnimateDestroy(Callback<> onConnectorUpdate, Callback<> onComplete);

  Ref<BreakableRopeItemView> breakableRopeView;
  Ref<Animator> animator;
  Ref<BreakableRopeItemAnimationComponent> animationComponent;
  std::shared_ptr<const Template> verticalParticleTemplate;
  std::shared_ptr<const Template> horizontalParticleTemplate;
  std::shared_ptr<BreakableRopeItemModel> breakableRopeModel;
};
