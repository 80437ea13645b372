/*
 * Registers a component that adds no behaviour of its own.
 */
#include "game/meta/shelf/OnGoingTaskExitMapStateManage.h"

REGISTER(OnGoingTaskExitMapStateManage);
