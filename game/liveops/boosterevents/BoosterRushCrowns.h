#pragma once

class Animator;

// Plays the animation of this tier's crown. Does nothing for tier 0, or while the animator's object is inactive.
void PlayBoosterRushCrown(Animator& animator, int tier);
