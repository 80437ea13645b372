#pragma once

#include <memory>

#include "engine/objects/Component.h"

class Template;

// The warning that shows how near the goals are, and that a life is at stake.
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
