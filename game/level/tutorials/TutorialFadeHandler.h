#pragma once

#include <functional>
#include <memory>
#include <span>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class Drawable;
class Rect;
class Template;

// One veil over the board and the panels beside it, with openings for squares, the moves and the goals. The board
// still takes touches through it; the buttons at the right do not, unless they are lifted above it.
class TutorialFadeHandler final : public Component {
 public:
  static void Describe(Description<TutorialFadeHandler>& type);

  void MaskBoard(std::span<const SquarePos> squares);
  void AddMaskItem(SpritePtr sprite, SquarePos square);
  void AddMaskItem(SpritePtr sprite, Vec3 worldPosition);
  // Leaves the moves open, or else the goals.
  void ShowFade(bool moveMask, bool targetMask);
  void HideFade();
  void MaskHammer() { Lift(*hudHammerTransform); }
  void MaskMultiColorBoosterHammer() { Lift(*hudMultiColorBoosterHammerTransform); }
  void MaskCrossBooster() { Lift(*hudCrossBoosterTransform); }
  void MaskBombBooster() { Lift(*hudBombBoosterTransform); }
  // Puts lifted buttons back, closes the openings and hides the veil.
  void Clear();

  // The second image may be none.
  void ShowImageFade(Drawable* image, Drawable* image2 = nullptr) const;
  void HideImageFade(Drawable* image, Drawable* image2 = nullptr) const;
  static void ColorChangeFade(Drawable& image, bool fadeObject);
  static void SkeletonColorChangeFade(Drawable& skeleton, bool fadeObject) { ColorChangeFade(skeleton, fadeObject); }

  void OnLateUpdate() override;

  Ref<Rect> movesAreaRef;

 private:
  // What it shows may move, as all does when the window changes.
  struct Opening {
    Ref<GameObject> hole;
    std::function<void(GameObject&)> place;
  };
  struct LiftedButton {
    Ref<GameObject> button;
    Vec3 placeInParent;
  };

  void Lift(GameObject& button);
  GameObject& AddOpening(std::function<void(GameObject&)> place);
  // With the words above it.
  void Uncover(const Ref<Rect>& area, const Ref<Rect>& title);

  Ref<Drawable> tutorialFade;
  Ref<GameObject> tutorialCanvas;
  Ref<Rect> targetsAreaRef;
  Ref<Rect> movesTitle;
  Ref<Rect> targetsTitle;
  Ref<GameObject> buttonShield;
  std::shared_ptr<const Template> maskItemTemplate;
  SpritePtr boardSquareMask;
  // Of all four tools.
  Ref<GameObject> hudHammerOriginalParent;
  Ref<GameObject> hudHammerTransform;
  Ref<GameObject> hudMultiColorBoosterHammerTransform;
  Ref<GameObject> hudCrossBoosterTransform;
  Ref<GameObject> hudBombBoosterTransform;
  std::vector<Opening> maskItems;
  std::vector<LiftedButton> lifted;
  float alpha = 0.6f;
  float time = 0.15f;
};
