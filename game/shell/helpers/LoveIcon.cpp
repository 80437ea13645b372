/*
 * Spawns the heart from its template and, when it starts, repeats the scale steps of kPump without
 * end.
 */
#include "game/shell/helpers/LoveIcon.h"

#include "engine/objects/GameObject.h"
#include "game/shell/widgets/ScaleSteps.h"

REGISTER(LoveIcon);

namespace {

constexpr ScaleStep kPump[] = {{0.8f, 0.5f}, {0.1f, 0.5f}};

}  // namespace

GameObject* LoveIcon::Create(GameObject* parent) { return GameObject::Spawn("Dialog/Love", parent); }

void LoveIcon::OnStart() { ScaleSteps(Object(), kPump).SetLoops(Tween::kEndless); }
