#pragma once

#include <memory>

#include "engine/objects/Component.h"

class Rect;
class Template;
class Text;

// Drops in over the board at the start of a level, and shows its goals.
class LevelGoalsStartPanel final : public Component {
 public:
  static void Describe(Description<LevelGoalsStartPanel>& type);

  void Init();
  void Show();
  void Hide();

 private:
  Ref<GameObject> layout;
  std::shared_ptr<const Template> goalTemplate;
  Ref<Text> TargetCaption;
  // Shown instead of the amounts in a level without goals.
  Ref<GameObject> coinsHint;
  Ref<Rect> _rectTransform;
  float _moveSpeed = 0.25f;
};
