#pragma once

#include <string>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/time/Promise.h"

class Cover;
class Rect;

// An iris: a round hole in a dark cover, which closes over the screen and opens again. When it is closed, it can show a
// caption such as "Some time later". It needs a Cover on the same object.
class SomeTimeLaterTransEffect final : public Component {
 public:
  enum class Mode { Hide = 0, Reveal = 1 };
  static constexpr float maskMaxSize = 7500;
  static constexpr char kDefaultText[] = "Sometimes later!!!";

  static void Describe(Description<SomeTimeLaterTransEffect>& type);
  // Creates a new iris, in front of the main scene and its dialogues.
  static SomeTimeLaterTransEffect& Create();
  // Scales a sprite to the width and height that the camera sees, divided by the last two parameters. If one of them is
  // 0, the sprite's scale on that axis becomes 1.
  static void ResizeSpriteToScreen(GameObject& sprite, const class Camera& camera, int fitToScreenWidth,
                                   int fitToScreenHeight);

  // Sets what StartSequence will do. `text` is the text key of the caption. If `textSeconds` is 0, there is no caption.
  void Initialize(GameObject* focus, Mode newMode, float maskSeconds, float textSeconds, std::string_view text,
                  bool isBigsizeText);
  // Closes or opens the iris, as the mode says. A closed iris stays on the screen, an opened one destroys itself.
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
