#pragma once

#include <memory>

#include "engine/math/Vec.h"

class GameObject;
class Template;

// Pooled bursts and trails over the board.
namespace BoardEffects {

// A copy below the board's effects node; none without a template or while that node is hidden.
GameObject* Spawn(const std::shared_ptr<const Template>& effect, Vec3 position, float angle = 0);
// A copy as from Spawn, which goes back to the pool by itself.
GameObject* Play(const std::shared_ptr<const Template>& effect, Vec3 position, float angle = 0, float seconds = 1.2f);

}  // namespace BoardEffects
