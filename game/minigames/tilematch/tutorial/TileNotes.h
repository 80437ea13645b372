#pragma once

#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/minigames/tilematch/levels/LevelData.h"

class Image;
class Text;

namespace tilematch {

class TileBehavior;

// A card over the board that explains why a tile can't be taken. It appears by itself when the first tile with a new
// effect is free, and whenever the player taps a tile that can't be taken. It takes no touches, and play goes on
// meanwhile.
class TileNotes final : public Component {
 public:
  // The text and picture for one effect. The note with the effect None is for covered tiles.
  struct Note {
    static void Describe(Description<Note>& type);

    TileEffectType effect = TileEffectType::None;
    SpritePtr picture;
    std::string text;
  };

  static void Describe(Description<TileNotes>& type);

  static void OnBoardChanged(const std::vector<TileBehavior*>& free);
  static void ExplainRefusal(const TileBehavior& tile);

  void OnCreated() override { instance = this; }
  void OnDisabled() override;

 private:
  void ShowNote(TileEffectType effect);
  Routine ShowFor(TileEffectType effect);

  static inline Ref<TileNotes> instance;
  Ref<GameObject> card;
  Ref<Image> picture;
  Ref<Text> text;
  std::vector<Note> notes;
  Running showing;
};

}  // namespace tilematch
