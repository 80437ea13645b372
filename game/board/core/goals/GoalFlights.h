#pragma once

#include "engine/math/Box.h"
#include "engine/objects/Callback.h"
#include "game/board/core/kinds/DropItemType.h"

class GameObject;
enum class Match3TargetItemEnum;

// Lets pieces, coins and lollies fly from the board to the goal panel. All positions are in world coordinates. The
// flying objects must come from the pool. They return there as soon as `landed` has been called.
namespace GoalFlights {

// Sets the picture of a flying piece, and the colour of its sparks. `look` is for balloons and boomerangs: there is one
// goal for all their colours, so `type` doesn't tell the colour.
void Dress(GameObject& piece, Match3TargetItemEnum type, DropItemType look);
void FlyPiece(GameObject& piece, Vec3 from, Vec3 to, float delay, Callback<> landed);
// The coin's size and angle change evenly, while its speed follows a curve.
void FlyCoin(GameObject& coin, Vec3 from, Vec3 to, Callback<> landed);
// Plays the clip that frees the lolly from the ice. Then the lolly flies to the icon, and shrinks until it fits.
void FlyKulfi(GameObject& kulfi, const Box& icon, Callback<> landed);
// Ends all flights without calling `landed`.
void CallBack(GameObject& pieces, GameObject& shadows);

}  // namespace GoalFlights
