#pragma once

#include "engine/objects/Component.h"

class Button;
class GameObject;
class Image;
class Text;
enum class Match3BoosterType;

// A panel inside the shop that explains a booster.
class BoosterInfoPopUp final : public Component {
 public:
  static void Describe(Description<BoosterInfoPopUp>& type);

  void SetBoosterDataAndOpen(Match3BoosterType booster);
  void ClosePanel();

 private:
  static constexpr float kCloseDelay = 0.5f;

  Ref<GameObject> panel;
  Ref<Button> closeButton;
  Ref<Text> title;
  Ref<Text> description;
  Ref<Image> boosterImage;
};
