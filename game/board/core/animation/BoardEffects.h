#pragma once

#include <memory>

#include "engine/math/Vec.h"

class GameObject;
class Template;

// Shows bursts and trails over the board. They come from the object pool.
namespace BoardEffects {

// Returns a new copy of the effect, below MyBoardManager's `animationsRoot`. Null if `effect` is null or that root is
// hidden.
GameObject* Spawn(const std::shared_ptr<const Template>& effect, Vec3 position, float angle = 0);
// Like Spawn, but the copy returns to the pool after `seconds`.
GameObject* Play(const std::shared_ptr<const Template>& effect, Vec3 position, float angle = 0, float seconds = 1.2f);

}  // namespace BoardEffects
