#pragma once

class ItemVisualBase;

namespace ItemInteractionVisualHelper {

// Lets a piece hop a little, as every thing does when the player presses it.
void OnPress(ItemVisualBase* piece);

}  // namespace ItemInteractionVisualHelper
