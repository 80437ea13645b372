#pragma once

#include "engine/math/Box.h"
#include "engine/objects/Callback.h"
#include "game/board/core/kinds/DropItemType.h"

class GameObject;
enum class Match3TargetItemEnum;

// The motion of what flies from the board to the panel. All places lie in the world. Each object comes from the pool,
// and goes back there right after `landed`.
namespace GoalFlights {

// Gives a piece the picture and the sparks of its kind, or of its look.
void Dress(GameObject& piece, Match3TargetItemEnum type, DropItemType look);
void FlyPiece(GameObject& piece, Vec3 from, Vec3 to, float delay, Callback<> landed);
// A coin's size and turn go evenly, whatever its speed.
void FlyCoin(GameObject& coin, Vec3 from, Vec3 to, Callback<> landed);
// After its release clip the lolly shrinks into the icon.
void FlyKulfi(GameObject& kulfi, const Box& icon, Callback<> landed);
// Ends all flights without a landing.
void CallBack(GameObject& pieces, GameObject& shadows);

}  // namespace GoalFlights
