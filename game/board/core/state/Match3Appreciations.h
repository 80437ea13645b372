#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/time/Routine.h"
#include "game/board/core/level/BoardManager.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class SpriteView;
class Text;

enum class AppreciationType { Amazing, Classy, Fabulous, Iconic, Stunning, Stylish };

// A word of praise: it pops up, stands, rises and fades, and switches its object off. The pictures are lettered in
// English; any other language reads the word from `lettering`.
class Match3AppreciationItem final : public Component {
 public:
  static void Describe(Description<Match3AppreciationItem>& type);

  void Initialize(AppreciationType praise, SpritePtr AppreciationText, Vec3 Position);
  void Show(float scale);
  // Of the word that it shows, at full scale.
  float Width() const;

  AppreciationType shownType = AppreciationType::Amazing;

 private:
  Ref<SpriteView> appreciationImage;
  Ref<Text> lettering;
  float animationDuration = 0.5f;
  float moveDistance = 2;
  float holdDuration = 0.2f;
  float MoveDuration = 0.3f;
};

// Praises the use of a power-up, one word at a time. Field `pictures`: one for each type, in their order.
class Match3Appreciations final : public BoardManager<Match3Appreciations> {
 public:
  static void Describe(Description<Match3Appreciations>& type);

  // None is showing or on its way.
  bool CanShowAppreciationText() const;
  // A second later, on that square. The word is drawn by chance, whichever is asked for.
  void ShowAppreciationText(AppreciationType asked, SquarePos position);

 private:
  Routine Praise(Vec2 place);

  Ref<Match3AppreciationItem> DisplayItem;
  std::vector<SpritePtr> pictures;
  Running _Appreciation;
};
