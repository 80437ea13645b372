#pragma once

#include <map>

#include "engine/draw/Sprite.h"
#include "engine/objects/Callback.h"
#include "game/shell/helpers/BalanceTerminal.h"

// Lets icons fly from one place to another. They rise first and then glide to the side.
class BalanceMover {
 public:
  // Where a flight begins or ends: at an object, or at the counter for a type (BalanceTerminal).
  struct Point {
    Point(GameObject& place) : object(&place) {}
    Point(BalanceTerminalType type);

    GameObject* object = nullptr;
  };
  // Called with the object when it has arrived. The callback must destroy the object.
  using Arrival = Callback<GameObject&>;

  static constexpr float DEFAULT_DURATION = 0.5f;
  // The present counter for each type. Null if that counter was destroyed.
  static inline std::map<BalanceTerminalType, Ref<BalanceTerminal>> Terminals;

  // These two let an object or an icon fly. The destination is fixed when the flight begins, even if its counter moves
  // later. If the start or the destination is missing, `callback` is called at once.
  static void Play(Point start, Point end, GameObject& object, float duration, Arrival callback);
  static void Play(Point start, Point end, SpritePtr sprite, float duration, Arrival callback);
  // Creates an icon as a child of the start.
  static GameObject& GetDefaultObject(SpritePtr sprite, Point start);
};
