#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Component.h"

class Animator;
class Image;
class PopupManager;
struct Sprite;

// The streak beside the level's window: the basket that winning this level brings, and the crowns won so far.
class BoosterRushCard final : public Component {
 public:
  static void Describe(Description<BoosterRushCard>& type);

  void Init();
  void OpenBoosterRush();

 private:
  Ref<Image> basket;
  std::vector<std::shared_ptr<const Sprite>> baskets;
  std::vector<Ref<Image>> crowns;
  Ref<Animator> animator;
  Ref<PopupManager> popupManager;
};
