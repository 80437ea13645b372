#pragma once

#include "game/app/Installers.h"

// Binds the same services as KovrinMamInstaller. A container can have only one of the two.
class SaveSystemInstaller final : public KovrinMamInstaller {};
