#pragma once

#include <map>
#include <memory>
#include <vector>

#include "engine/objects/Component.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class MyBoardItemSquareView;
class Template;
using TemplatePtr = std::shared_ptr<const Template>;

// Builds a tile on every playable square, and a marker on every exit.
class MyBoardSquaresView final : public Component {
 public:
  static void Describe(Description<MyBoardSquaresView>& type);

  void SetSquares();
  void Clear();
  void ClearSquareObject();
  void ClearExitPointAnimations();
  void SetColliders(bool enable);
  // Lets the square's tile shine. Does nothing if the square has no tile.
  void AnimateSquare(SquarePos position);
  void AnimateExitPoint(Vec3 worldPosition);

 private:
  TemplatePtr squareTemplate;
  TemplatePtr exitPointAnimationTemplate;
  Ref<GameObject> squareParent;
  std::map<SquarePos, Ref<MyBoardItemSquareView>> positonSquaresPair;
  std::vector<Ref<GameObject>> exitPointAnimations;
};

// Lets MyBoardManager build and clear the tiles, and switch their colliders on and off.
class MyBoardSquaresHandler final : public Component {
 public:
  static void Describe(Description<MyBoardSquaresHandler>& type);

  void SetSquares() { myBoardSquaresView->SetSquares(); }
  void Clear() { myBoardSquaresView->Clear(); }
  void SetColliders(bool enable) { myBoardSquaresView->SetColliders(enable); }

  Ref<MyBoardSquaresView> myBoardSquaresView;
};
