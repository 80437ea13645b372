#pragma once

#include <memory>

#include "engine/objects/Component.h"
#include "game/board/core/level/CandyLevelModelData.h"

class Animator;
class Template;

// Shows a portal either as an entrance or as an exit.
class MyCandyPortalView final : public Component {
 public:
  static void Describe(Description<MyCandyPortalView>& type);

  void SetInView() { Show(true); }
  void SetOutView() { Show(false); }

  Ref<GameObject> inObj;
  Ref<GameObject> outObj;

 private:
  void Show(bool isIn);
};

// Shows one end of a portal. The pieces that pass it are moved by MyMatch3ItemSpawnController, or on a belt by
// TransporterObstacleManager.
class MyCandyPortalController final : public Component {
 public:
  static void Describe(Description<MyCandyPortalController>& type);

  void SetModel(const MyCandyPortalModel& model, bool isIn);
  // These two show that a piece goes in or comes out.
  void PlayInAction() { PlayAction(candyPortalInParticlesTemplate); }
  void PlayOutAction() { PlayAction(candyPortalOutParticlesTemplate); }

  Ref<MyCandyPortalView> candyPortalView;
  MyCandyPortalModel candyPortalModel;
  Ref<Animator> animator;
  std::shared_ptr<const Template> candyPortalInParticlesTemplate;
  std::shared_ptr<const Template> candyPortalOutParticlesTemplate;
  // The points where a piece disappears, and where one appears.
  Ref<GameObject> candyPortalIn;
  Ref<GameObject> candyPortalOut;

 private:
  void PlayAction(const std::shared_ptr<const Template>& particles);
};
