#pragma once

// The boosters of the mini game in game/minigames/tray/.
enum class ITEMHELP_TYPE { UNDO, SUGGEST, SHUFFLE, Extractor, AddOneSlot };

// The power-ups of the mini game in game/minigames/tilematch/.
enum class PUType { Undo, Shuffle, Hint, ExtraSlot };
