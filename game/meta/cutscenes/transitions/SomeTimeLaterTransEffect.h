#pragma once

#include <string>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/time/Promise.h"

class Cover;
class Rect;

// An iris that closes over the screen, shows a caption, and opens again. Beside a Cover, whose hole follows the mask.
// Fields: mask, testFocusObject, textTweenContainer, toDestroy.
class SomeTimeLaterTransEffect final : public Component {
 public:
  enum class Mode { Hide = 0, Reveal = 1 };
  static constexpr float maskMaxSize = 7500;
  static constexpr char kDefaultText[] = "Sometimes later!!!";

  static void Describe(Description<SomeTimeLaterTransEffect>& type);
  // A new one, over the main scene and its dialogues.
  static SomeTimeLaterTransEffect& Create();
  // Scales a sprite to cover what the camera sees, divided by the two numbers; 0 leaves that axis alone.
  static void ResizeSpriteToScreen(GameObject& sprite, const class Camera& camera, int fitToScreenWidth,
                                   int fitToScreenHeight);

  // `text` is a term; without a time for it there is no caption.
  void Initialize(GameObject* focus, Mode newMode, float maskSeconds, float textSeconds, std::string_view text,
                  bool isBigsizeText);
  // Hidden it stays; revealed it goes.
  Promise<> StartSequence();
  void TestHide() { Test(Mode::Hide); }
  void TestReveal() { Test(Mode::Reveal); }

 private:
  Tween ResizeMask(float from, float to);
  void ShowCaption(const Promise<>& done);
  void Test(Mode tested);

  Ref<Rect> mask;
  Ref<GameObject> testFocusObject;
  Ref<GameObject> textTweenContainer;
  Ref<GameObject> toDestroy;
  Ref<GameObject> focusObject;
  Mode mode = Mode::Hide;
  float transitionDuration = 0;
  float textTweenDuration = 0;
  std::string _text;
  bool _isBigsizeText = false;
};
