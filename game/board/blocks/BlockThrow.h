#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/objects/Callback.h"
#include "engine/objects/Description.h"
#include "engine/time/Ease.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class GameObject;
class Template;
enum class ObstacleItemType;

// The speed and the eases with which a block throws an obstacle.
struct ThrowStyle {
  static void Describe(Description<ThrowStyle>& type);

  // Despite the name, an acceleration in units per second squared: the flight takes as long as a free fall over the
  // same distance.
  float tweenSpeed = 3;
  // These two are the eases of the horizontal and the vertical movement. They are swapped for a throw downwards.
  Ease xEaseType = Ease::InSine;
  Ease yEaseType = Ease::OutSine;
  // The thrown item also rises and sinks, so that it flies in an arc. This is the share of the flight in which it
  // rises; the next two are the eases for rising and sinking.
  float rootDurationPercentage = 0.5f;
  Ease yFirstEaseType = Ease::OutSine;
  Ease ySecondEaseType = Ease::InSine;
  Ease scaleEaseType = Ease::Linear;
};

// Throws things from a block onto the board. They land on a square with an ordinary candy and replace it.
namespace BlockThrow {

struct Flight {
  float seconds;
  Ease xEase;
  Ease yEase;
  float height;
  float riseSeconds;
  float sinkSeconds;
  Ease riseEase = Ease::OutSine;
  Ease sinkEase = Ease::InSine;
};

struct Lob {
  ObstacleItemType obstacle;
  SquarePos target;
  // `animationKey` is part of the key that keeps the board busy during the flight. `flightLock` is the name of the lock
  // on the target square. `landingLock` is the beginning of another lock's name, which holds the square while the
  // obstacle lands.
  std::string animationKey;
  std::string flightLock;
  std::string landingLock;
  // Called when the item has landed, before the obstacle is placed.
  Callback<> onLanded;
};

// Returns a random square with an ordinary candy, or nothing if there is none. Squares that the level closes to cream
// machines (`disableCreamMachine`) are only chosen if there is no other.
std::optional<SquarePos> PickSquare();
// Returns a pooled object that can be passed to Throw. Its first child must be the picture: Throw moves it along the
// arc and scales it to full size.
GameObject& SpawnItem(const std::shared_ptr<const Template>& source, Vec3 position);
// Throws `item` onto the target, returns it to the pool there, and places the obstacle. The block may disappear during
// the flight, since the flight belongs to `item`.
void Throw(GameObject& item, const ThrowStyle& style, Lob lob);

// Moves `item` to the square, while its child `root` rises and sinks.
void Fly(GameObject& item, GameObject& root, SquarePos target, const Flight& flight, Callback<> onLanded);
// Removes what lies on the square and calls `place`, which fills it. The square stays locked for `seconds` while the
// new piece lands. Then `onRested` is called.
void Land(SquarePos square, const std::function<void()>& place, const std::string& label, float seconds,
          Callback<> onRested = {});

}  // namespace BlockThrow
