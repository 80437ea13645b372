/*
 * Moves an iris by resizing a mask and the hole of a Cover together. Initialize stores the
 * settings and must be called before StartSequence, which reads them. The returned promise
 * resolves when the movement has ended and, for a closing iris, when its caption is gone too.
 * Closing leaves the iris in the scene so that a later Reveal can open it.
 */
#include "game/meta/cutscenes/transitions/SomeTimeLaterTransEffect.h"

#include <cmath>

#include "engine/draw/Camera.h"
#include "engine/draw/Cover.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Terms.h"
#include "game/meta/mansion/characters/StoryFlowInetweenChat.h"
#include "game/shell/localisation/TextFadeInOutTweenComponent.h"

REGISTER(SomeTimeLaterTransEffect);

void SomeTimeLaterTransEffect::Describe(Description<SomeTimeLaterTransEffect>& type) {
  using Effect = SomeTimeLaterTransEffect;
  type.Field("mask", &Effect::mask)
      .Field("testFocusObject", &Effect::testFocusObject)
      .Field("textTweenContainer", &Effect::textTweenContainer)
      .Field("toDestroy", &Effect::toDestroy)
      .Call("TestHide", &Effect::TestHide)
      .Call("TestReveal", &Effect::TestReveal);
}

// The reference is good only until the iris has been opened, because that destroys it.
SomeTimeLaterTransEffect& SomeTimeLaterTransEffect::Create() {
  const Ref<GameObject> made = GameObject::Spawn("Prefabs/TransitionEffect/SomeTimeLater", Scenes::Find("Transitions"));
  return *Ref<SomeTimeLaterTransEffect>(made->GetFirstBelow<SomeTimeLaterTransEffect>());
}

// For example, a camera of size 5 and aspect 1.5 sees 15 by 10. A sprite that is 3 wide gets the
// horizontal scale 5 if `fitToScreenWidth` is 1, and 2.5 if it is 2. The check for 0 also prevents
// a division by zero.
void SomeTimeLaterTransEffect::ResizeSpriteToScreen(GameObject& sprite, const Camera& camera, int fitToScreenWidth,
                                                    int fitToScreenHeight) {
  const Vec2 own = Ref<Drawable>(sprite.Get<Drawable>())->LocalBounds().Size();
  const float height = 2 * camera.Size();
  sprite.SetLocalScale(Vec3(fitToScreenWidth ? height * camera.Aspect() / own.x / fitToScreenWidth : 1,
                            fitToScreenHeight ? height / own.y / fitToScreenHeight : 1, 0));
}

void SomeTimeLaterTransEffect::Initialize(GameObject* focus, Mode newMode, float maskSeconds, float textSeconds,
                                          std::string_view text, bool isBigsizeText) {
  focusObject = focus;
  mode = newMode;
  transitionDuration = maskSeconds;
  textTweenDuration = textSeconds;
  _text = text;
  _isBigsizeText = isBigsizeText;
}

Promise<> SomeTimeLaterTransEffect::StartSequence() {
  constexpr float kNoTime = 1e-5f;
  const Promise<> done;
  // The hole's centre is set in this object's own coordinates, so the world position must be
  // converted. Without a focus the centre stays where it was.
  if (focusObject) Object().Get<Cover>()->SetCenter(Object().ToLocal(focusObject->Position()).XY());
  if (mode == Mode::Hide) {
    ResizeMask(maskMaxSize, 0).OnComplete([this, done] {
      // The background goes away only now, when the hole is closed.
      if (StoryFlowInetweenChat::Instance) StoryFlowInetweenChat::Instance->TurnOffCharacterBackground();
      // Exactly one of the two branches is responsible for the promise: either it resolves here,
      // or ShowCaption resolves it after the text has faded.
      std::abs(textTweenDuration) < kNoTime ? done.Resolve() : ShowCaption(done);
    });
  } else {
    // The tween ends after this method has returned, so the lambda holds its own copy of `done`.
    ResizeMask(0, maskMaxSize).OnComplete([this, done] {
      toDestroy->Destroy();
      done.Resolve();
    });
  }
  return done;
}

Tween SomeTimeLaterTransEffect::ResizeMask(float from, float to) {
  // The hole's width as a share of the mask's. At the mask's full size the hole just reaches the corners of the widest
  // screen.
  constexpr float kHoleShare = 0.38f;
  // Mask and hole must change together to keep their proportion. At the full size of 7500 the hole
  // is 2850 wide.
  const auto resize = [this](float size) {
    mask->SetSize({size, size});
    Object().Get<Cover>()->SetHoleSize(Vec2(size, size) * kHoleShare);
  };
  // Sets the first size at once, so that the old size isn't seen until the tween's first step.
  resize(from);
  // The movement starts slowly: after half the time it has covered an eighth of the way, so an
  // opening mask is then about 938 wide.
  return Tween::Value(this, from, to, transitionDuration, resize).SetEase(Ease::InCubic);
}

// Swaps the iris for the caption's container. When the text has faded, the iris is shown again
// before the promise resolves, so the screen is covered when the caller goes on.
void SomeTimeLaterTransEffect::ShowCaption(const Promise<>& done) {
  Object().SetActive(false);
  textTweenContainer->SetActive(true);
  const Ref<GameObject> caption = GameObject::Spawn(
      _isBigsizeText ? "Prefabs/Tween/SomeTimeLaterTween" : "Prefabs/Tween/SomeTimeLaterTween2", textTweenContainer);
  const auto onFaded = [this, done] {
    Object().SetActive(true);
    textTweenContainer->SetActive(false);
    done.Resolve();
  };
  caption->Get<TextFadeInOutTweenComponent>()->SetTween(Terms::Get(_text), textTweenDuration, {this, onFaded});
}

void SomeTimeLaterTransEffect::Test(Mode tested) {
  constexpr float kSeconds = 1.5f;
  // The text time isn't 0, so TestHide shows the caption too. TestReveal ignores it.
  Initialize(testFocusObject, tested, kSeconds, kSeconds, kDefaultText, false);
  StartSequence();
}
