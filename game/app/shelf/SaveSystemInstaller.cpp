/*
 * Registers SaveSystemInstaller, which adds nothing to the installer that it derives from.
 */
#include "game/app/shelf/SaveSystemInstaller.h"

REGISTER(SaveSystemInstaller);
