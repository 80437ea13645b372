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

// How a block lobs an obstacle.
struct ThrowStyle {
  static void Describe(Description<ThrowStyle>& type);

  // An acceleration: the flight takes as long as a fall over its distance would.
  float tweenSpeed = 3;
  // For a throw downwards the two eases change places.
  Ease xEaseType = Ease::InSine;
  Ease yEaseType = Ease::OutSine;
  // The share of the flight in which the arc rises, and its eases up and down.
  float rootDurationPercentage = 0.5f;
  Ease yFirstEaseType = Ease::OutSine;
  Ease ySecondEaseType = Ease::InSine;
  Ease scaleEaseType = Ease::Linear;
};

// The throw of a block onto a square with a plain candy, which gives way to what lands there.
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
  // The board's key and the target's lock during the flight, and the first word of the lock after it.
  std::string symbol;
  std::string label;
  std::string landingLabel;
  // Before the obstacle is placed.
  Callback<> onLanded;
};

// A random square that is free for it; one that is closed to machines only when there is no other.
std::optional<SquarePos> PickSquare();
// A pooled object for Throw. Its first child carries the arc, and grows to full size on the way.
GameObject& SpawnItem(const std::shared_ptr<const Template>& source, Vec3 position);
// The item owns the flight, so the block may go meanwhile; it ends in the pool.
void Throw(GameObject& item, const ThrowStyle& style, Lob lob);

// Moves `item` to the square, while its child `root` rises and sinks.
void Fly(GameObject& item, GameObject& root, SquarePos target, const Flight& flight, Callback<> onLanded);
// Takes away whatever lies on the square, lets `place` fill it, and keeps it locked while that lands.
void Land(SquarePos square, const std::function<void()>& place, const std::string& label, float seconds,
          Callback<> onRested = {});

}  // namespace BlockThrow
