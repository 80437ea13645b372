/*
 * Describes the reveal threshold, which derived masks include through `Base`.
 */
#include "game/meta/makeover/interactions/scratch/DovraneMask.h"

namespace Dovrane {

void DovraneMask::Describe(Description<DovraneMask>& type) { type.Field("revealedAt", &DovraneMask::revealedAt); }

}  // namespace Dovrane
