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

// The dark veil over the board and the panels beside it. It has openings for squares, the moves or the goals. Touches
// go through it to the board, but not to the tool buttons at the right, unless these are lifted above it.
class TutorialFadeHandler final : public Component {
 public:
  static void Describe(Description<TutorialFadeHandler>& type);

  void MaskBoard(std::span<const SquarePos> squares);
  void AddMaskItem(SpritePtr sprite, SquarePos square);
  void AddMaskItem(SpritePtr sprite, Vec3 worldPosition);
  // Shows the veil. With `moveMask` it has an opening for the moves, otherwise with `targetMask` one for the goals.
  void ShowFade(bool moveMask, bool targetMask);
  void HideFade();
  void MaskHammer() { Lift(*hudHammerTransform); }
  void MaskMultiColorBoosterHammer() { Lift(*hudMultiColorBoosterHammerTransform); }
  void MaskCrossBooster() { Lift(*hudCrossBoosterTransform); }
  void MaskBombBooster() { Lift(*hudBombBoosterTransform); }
  // Puts lifted buttons back, closes the openings and hides the veil.
  void Clear();

  // The second image may be null.
  void ShowImageFade(Drawable* image, Drawable* image2 = nullptr) const;
  void HideImageFade(Drawable* image, Drawable* image2 = nullptr) const;
  static void ColorChangeFade(Drawable& image, bool fadeObject);
  static void SkeletonColorChangeFade(Drawable& skeleton, bool fadeObject) { ColorChangeFade(skeleton, fadeObject); }

  void OnLateUpdate() override;

  Ref<Rect> movesAreaRef;

 private:
  // An opening in the veil. `place` is called in every frame, because what the opening shows can move, for example when
  // the window is resized.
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
  // Makes an opening for a panel and the title above it.
  void Uncover(const Ref<Rect>& area, const Ref<Rect>& title);

  Ref<Drawable> tutorialFade;
  Ref<GameObject> tutorialCanvas;
  Ref<Rect> targetsAreaRef;
  Ref<Rect> movesTitle;
  Ref<Rect> targetsTitle;
  Ref<GameObject> buttonShield;
  std::shared_ptr<const Template> maskItemTemplate;
  SpritePtr boardSquareMask;
  // The usual parent of all four tool buttons.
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
