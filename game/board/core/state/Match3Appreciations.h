#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/time/Routine.h"
#include "game/board/core/level/BoardManager.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class SpriteView;
class Text;

enum class AppreciationType { Amazing, Classy, Fabulous, Iconic, Stunning, Stylish };

// A word of praise. It pops up, rises, fades and then switches its object off. In English it is a picture; in other
// languages `lettering` shows the translated word.
class Match3AppreciationItem final : public Component {
 public:
  static void Describe(Description<Match3AppreciationItem>& type);

  void Initialize(AppreciationType praise, SpritePtr AppreciationText, Vec3 Position);
  void Show(float scale);
  // Returns the width that the shown word has at scale 1.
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

// Praises the player for using a power-up, with one word at a time. `pictures` has one picture for each
// AppreciationType, in the same order.
class Match3Appreciations final : public BoardManager<Match3Appreciations> {
 public:
  static void Describe(Description<Match3Appreciations>& type);

  // False while a word is shown or about to appear.
  bool CanShowAppreciationText() const;
  // Shows a random word on the square, a second later. `asked` has no effect.
  void ShowAppreciationText(AppreciationType asked, SquarePos position);

 private:
  Routine Praise(Vec2 place);

  Ref<Match3AppreciationItem> DisplayItem;
  std::vector<SpritePtr> pictures;
  Running _Appreciation;
};
