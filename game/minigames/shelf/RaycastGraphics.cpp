#include "engine/input/PointerTarget.h"
#include "engine/objects/Component.h"

namespace tilematch {

// Draws nothing, and keeps touches from what lies below its rectangle.
class RaycastGraphics final : public Component, public PointerTarget {};
REGISTER(RaycastGraphics);

}  // namespace tilematch
