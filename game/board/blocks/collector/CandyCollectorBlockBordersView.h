#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class CandyCollectorBorderView;
class SpriteView;
class Template;

// The frame of a collector, which is one sprite that stretches to any size. SetBorders can also outline any set of
// squares with tiles.
class CandyCollectorBlockBordersView final : public Component {
 public:
  static void Describe(Description<CandyCollectorBlockBordersView>& type);

  void Set(int width, int height);
  // Shrinks the frame towards its lower edge.
  void Animate();

  void SetBorders(std::vector<SquarePos> squares);
  void UpdateBordersAt(SquarePos square);
  bool HasPosition(SquarePos square) const;
  void FadeBorders();
  void ClearBorders();
  void OnUseEnded() override { ClearBorders(); }

  std::shared_ptr<const Template> borderTemplate;
  Ref<GameObject> borderRoot;
  Ref<SpriteView> baseRenderer;
  std::vector<SquarePos> positions;
  std::map<SquarePos, Ref<CandyCollectorBorderView>> borders;
};

// One tile of the outline. It lies on the top right corner of the square `pos`.
class CandyCollectorBorderView final : public Component {
 public:
  static void Describe(Description<CandyCollectorBorderView>& type);

  void SetBordersView(CandyCollectorBlockBordersView* view) { bordersView = view; }
  void SetPos(SquarePos square) { pos = square; }
  void SetBorder();

  // The sprites by their names: "cornerTopLeft", "innerCornerTopLeft", "sideTop", "cornerDoubleTL2BR", "inside" ...
  std::map<std::string, SpritePtr> sprites;
  Ref<SpriteView> SpriteRef;
  SquarePos pos;
  Ref<CandyCollectorBlockBordersView> bordersView;
};
