#pragma once

#include <memory>

#include "engine/objects/Component.h"
#include "game/board/core/level/CandyLevelModelData.h"

class Animator;
class Template;

// The two looks of a portal's end.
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

// One end of a portal, or of a belt that runs into a hole. The passage is the spawn controller's, or the belt's.
class MyCandyPortalController final : public Component {
 public:
  static void Describe(Description<MyCandyPortalController>& type);

  void SetModel(const MyCandyPortalModel& model, bool isIn);
  // An item passes.
  void PlayInAction() { PlayAction(candyPortalInParticlesTemplate); }
  void PlayOutAction() { PlayAction(candyPortalOutParticlesTemplate); }

  Ref<MyCandyPortalView> candyPortalView;
  MyCandyPortalModel candyPortalModel;
  Ref<Animator> animator;
  std::shared_ptr<const Template> candyPortalInParticlesTemplate;
  std::shared_ptr<const Template> candyPortalOutParticlesTemplate;
  // Where an item disappears, and where one comes out.
  Ref<GameObject> candyPortalIn;
  Ref<GameObject> candyPortalOut;

 private:
  void PlayAction(const std::shared_ptr<const Template>& particles);
};
