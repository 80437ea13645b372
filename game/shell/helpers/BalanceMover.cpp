/*
 * Moves an object along a curve between two places and hands it to a callback on arrival. A place
 * given as a counter type is looked up in Terminals when its Point is made. The sprite version
 * creates an icon first and then takes the same path.
 */
#include "game/shell/helpers/BalanceMover.h"

#include "engine/draw/Spline.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"

namespace {

constexpr char kIconTemplate[] = "FloatSprite";
// The middle point of the curve, as a fraction of the way along x, y and z.
constexpr Vec3 kBend{0.25f, 0.75f, 0.5f};

// Settles the layout before reading the position, which could otherwise be out of date.
Vec3 PlaceOf(const GameObject& object) {
  Layout::SettleNow(object);
  return object.Position();
}

}  // namespace

BalanceMover::Point::Point(BalanceTerminalType type) {
  // For a type without a counter, the map lookup adds a null entry and the Point stays empty,
  // which Play checks.
  if (const Ref<BalanceTerminal> terminal = Terminals[type]) object = &terminal->Object();
}

void BalanceMover::Play(Point start, Point end, GameObject& object, float duration, Arrival callback) {
  if (!start.object || !end.object) return callback(object);
  const Vec3 from = PlaceOf(*start.object);
  const Vec3 to = PlaceOf(*end.object);
  if (const Canvas* const canvas = start.object->GetAbove<Canvas>()) object.SetParent(&canvas->Object());
  // Set after the change of parent, so that the flight begins at the start whatever that change
  // did to the position.
  object.SetPosition(from);
  // From (0, 0, 0) to (100, 200, 0), the middle point is (25, 150, 0): most of the height, but
  // little of the width.
  const Spline way = Spline::CatmullRom({from, from + (to - from) * kBend, to});
  Tween::Along(object, way, duration).OnComplete([&object, callback = std::move(callback)] { callback(object); });
}

void BalanceMover::Play(Point start, Point end, SpritePtr sprite, float duration, Arrival callback) {
  Play(start, end, GetDefaultObject(std::move(sprite), start), duration, std::move(callback));
}

GameObject& BalanceMover::GetDefaultObject(SpritePtr sprite, Point start) {
  const Ref<GameObject> icon = GameObject::Spawn(kIconTemplate, start.object);
  icon->GetOrAdd<Image>().SetSprite(std::move(sprite));
  return *icon;
}
