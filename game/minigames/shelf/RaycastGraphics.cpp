#include "engine/input/PointerTarget.h"
#include "engine/objects/Component.h"

namespace tilematch {

// Draws nothing, but catches all touches in its rectangle, so that nothing below it gets them.
class RaycastGraphics final : public Component, public PointerTarget {};
REGISTER(RaycastGraphics);

}  // namespace tilematch
