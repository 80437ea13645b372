#pragma once

#include <memory>

#include "engine/math/Vec.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"
#include "game/core/items/AllEvents.h"

class Image;
class Text;
struct Sprite;

struct EventTargetDestination {
  static void Describe(Description<EventTargetDestination>& type);

  AllEvents eventType{};
  // The event's button on the main screen.
  Ref<GameObject> movePosition;
  // Called with the amount when the icon has landed.
  Calls<int> eventAction;
};

// An icon with an amount, such as "+12". It grows beside an event's button and jumps into it.
class MovebleItem final : public Component {
 public:
  struct Squash {
    float x;
    float y;
    float seconds;
  };

  static void Describe(Description<MovebleItem>& type);
  static void PlayClickEffect(GameObject& target);
  static void ClickEffect(GameObject& target, Squash first, Squash second, float settleSeconds,
                          Ease ease = Ease::OutQuad);

  void SetView(std::shared_ptr<const Sprite> icon, std::string_view text);
  void GotoEvent(const EventTargetDestination& destination, Vec3 spawnPosition, Callback<> afterMove);

 private:
  void Land();

  Ref<Image> iconImage;
  Ref<Text> amountText;
  Callback<> afterMoveAction;
  float scaleTime = 0.25f;
  float jumpMoveSpeed = 0.6f;
};
