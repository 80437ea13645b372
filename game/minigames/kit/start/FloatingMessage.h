#pragma once

#include <string_view>

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"
#include "game/minigames/kit/tween/TweenCase.h"

class Group;
class Rect;
class Text;

namespace tilematch {

// A short message that disappears after a moment, or when the player taps it.
class FloatingMessage final : public Component {
 public:
  static void Describe(Description<FloatingMessage>& type);

  void Initialise();
  static void ShowMessage(std::string_view message, float timeMultiplier = 1);

 private:
  void Show(std::string_view message, float seconds);
  void Close();

  static inline Ref<FloatingMessage> floatingMessage;
  Ref<Group> windowCanvasGroup;
  Ref<Text> floatingText;
  Ref<Rect> panelImage;
  Vec2 panelPadding;
  TweenPtr animationTweenCase;
};

}  // namespace tilematch
