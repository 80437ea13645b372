#pragma once

// The boosters of the tile-tray game.
enum class ITEMHELP_TYPE { UNDO, SUGGEST, SHUFFLE, Extractor, AddOneSlot };

// The power-ups of the tile-match game.
enum class PUType { Undo, Shuffle, Hint, ExtraSlot };
