/*
 * Registers TapButton and TapToggle and holds no other code.
 */
#include "game/shell/widgets/TapControls.h"

REGISTER(TapButton);
REGISTER(TapToggle);
