#pragma once

#include <map>

#include "engine/draw/Sprite.h"
#include "engine/objects/Callback.h"
#include "game/shell/helpers/BalanceTerminal.h"

// Flies icons in a curve that rises first and then glides over.
class BalanceMover {
 public:
  // Where a flight begins or ends: an object, or the live terminal of a type.
  struct Point {
    Point(GameObject& place) : object(&place) {}
    Point(BalanceTerminalType type);

    GameObject* object = nullptr;
  };
  // Gets the flown object, which is the callback's to destroy.
  using Arrival = Callback<GameObject&>;

  static constexpr float DEFAULT_DURATION = 0.5f;
  // An entry reads none once its terminal is gone.
  static inline std::map<BalanceTerminalType, Ref<BalanceTerminal>> Terminals;

  // The end is where it is at the call. Without a start or an end the object arrives at once.
  static void Play(Point start, Point end, GameObject& object, float duration, Arrival callback);
  static void Play(Point start, Point end, SpritePtr sprite, float duration, Arrival callback);
  // A new icon below the start.
  static GameObject& GetDefaultObject(SpritePtr sprite, Point start);
};
