#include "tools/driver/Screens.h"

SCREEN("Showcase", [](Game& game) { game.Open("Showcase"); });
