#pragma once

class Animator;

// Lets the crown of that tier hop, as soon as it shows; nothing for tier 0.
void PlayBoosterRushCrown(Animator& animator, int tier);
