#pragma once

#include <optional>
#include <string>

#include "engine/objects/Component.h"

class Animator;
class Button_ComponentHandler;
class Image;
enum class Match3BoosterType;

// A booster's icon that flies into the play button.
class BoosterTweenAnimComponent final : public Component {
 public:
  static void Describe(Description<BoosterTweenAnimComponent>& type);

  void SetTween(Match3BoosterType booster);

  void OnStart() override;

 private:
  void Land();

  Ref<Image> image;
  Ease xEaseType = Ease::InSine;
  Ease yEaseType = Ease::Linear;
  float startInterval = 0.5f;
  float easeTime = 0.75f;
  float endInterval = 0.5f;
  Ref<Animator> myAnimator;
  std::string myGoInAnimation = "UIBoosterTween";
  Ref<Button_ComponentHandler> Play_button_ComponentHandler;
  std::optional<Vec3> target;
};
