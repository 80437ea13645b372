#pragma once

#include "engine/math/Vec.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Animator;
class GamePlayCharacterPlayAnimationManager;
class Text;

// Shows the remaining moves in a box for numbers of one length, for example two digits. Its animator needs the clips
// "Idle", "Warning" and "Shake".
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

// The move counter. It shows the box that fits the number, and warns when few moves are left.
class Match3LimiViewMove final : public Component {
 public:
  static constexpr int kFewMoves = 5;

  // Whether the sign "few moves left" may appear. False once more moves were added during the level, and during the
  // ending of a won level.
  static inline bool ShowFiveMove = false;

  static void Describe(Description<Match3LimiViewMove>& type);

  void StartLevel();
  void UpdateMoveLimitView();
  void Shake() { Box().Shake(); }
  // Returns the middle of the shown box, in world coordinates.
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
