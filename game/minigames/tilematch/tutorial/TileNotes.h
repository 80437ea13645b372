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

// A card over the board that says what holds a tile back: by itself when the first of its kind lies free, and again for
// a tap that was refused. It takes no touches, and nobody has to wait for it.
class TileNotes final : public Component {
 public:
  // The one without an effect is for tiles that are covered.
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
  void Say(TileEffectType effect);
  Routine ShowFor(TileEffectType effect);

  static inline Ref<TileNotes> instance;
  Ref<GameObject> card;
  Ref<Image> picture;
  Ref<Text> text;
  std::vector<Note> notes;
  Running showing;
};

}  // namespace tilematch
