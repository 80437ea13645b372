#pragma once

#include "game/app/Installers.h"

// Binds the same as KovrinMamInstaller: a container takes one of the two.
class SaveSystemInstaller final : public KovrinMamInstaller {};
