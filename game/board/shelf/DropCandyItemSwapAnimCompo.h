/*
 * Gives the base animation component a type of its own, unchanged.
 */
#pragma once

#include "game/board/core/animation/BaseAnimationComponent.h"

class DropCandyItemSwapAnimCompo final : public BaseAnimationComponent {};
