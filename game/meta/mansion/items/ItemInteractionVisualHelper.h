#pragma once

class ItemVisualBase;

namespace ItemInteractionVisualHelper {

// The little squash and hop with which every thing answers a press.
void OnPress(ItemVisualBase* piece);

}  // namespace ItemInteractionVisualHelper
