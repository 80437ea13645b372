#pragma once

#include "engine/math/Vec.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Animator;
class GamePlayCharacterPlayAnimationManager;
class Text;

// The moves left, in a box for numbers of one length. Its clips: "Idle", "Warning", "Shake".
class Match3LimitMoveAmountView final : public Component {
 public:
  static void Describe(Description<Match3LimitMoveAmountView>& type);

  void UpdateMoveLimitView();
  void Shake();

 private:
  Ref<Text> text;
  Ref<Animator> animator;
  Tween hop;
  bool isMoveUpdateStop = false;
};

// The move counter: shows the box that fits the number, and warns of the last moves.
class Match3LimiViewMove final : public Component {
 public:
  static constexpr int kFewMoves = 5;

  // Off once moves have been bought, and during the ending.
  static inline bool ShowFiveMove = false;

  static void Describe(Description<Match3LimiViewMove>& type);

  void StartLevel();
  void UpdateMoveLimitView();
  void Shake() { Box().Shake(); }
  // In the world.
  Vec3 GetDigitPoss() const;

 private:
  Match3LimitMoveAmountView& Box() const;

  Ref<Match3LimitMoveAmountView> oneDigitViewBox;
  Ref<Match3LimitMoveAmountView> twoDigitViewBox;
  Ref<Match3LimitMoveAmountView> threeDigitViewBox;
  Ref<Match3LimitMoveAmountView> fourDigitViewBox;
  Ref<Match3LimitMoveAmountView> infinite;
  Ref<GameObject> lastFiveMoveBox;
  bool isInfinite = false;
  int heardMoves = 0;
  Ref<GamePlayCharacterPlayAnimationManager> _gamePlayCharacterPlayAnimationManager;
};
