#pragma once

#include <memory>

#include "engine/objects/Component.h"

class Template;

// A warning before the player leaves a level. Shows the progress of each goal, and whether a life would be lost.
class LevelTargetProgressPanel final : public Component {
 public:
  static void Describe(Description<LevelTargetProgressPanel>& type);

  void Init();
  void TargetViewInit();
  void DestroyOldTargetItems();

 private:
  Ref<GameObject> lifeInfoArea;
  Ref<GameObject> extraInfoText;
  Ref<GameObject> layout;
  std::shared_ptr<const Template> QuitPopupTargetItem;
};
