/*
 * Starts ready-made tweens for common properties of scene objects. Most functions read the present
 * value and hand it to Lead() with the target and a setter, and the tween then calls that setter
 * in each step. Where the movement isn't a plain line between two values, the tween runs over a
 * helper number, such as a share or the elapsed seconds, and the setter works out the real value
 * from it. The functions that wait for something poll a condition instead. Each function returns
 * the started tween, so easing and callbacks can still be added before its first step.
 */
#include "game/minigames/kit/tween/TweenShortcuts.h"

#include <memory>

#include "engine/audio/AudioSource.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Drawable.h"
#include "engine/draw/Particles.h"
#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/SceneLoad.h"
#include "engine/time/Random.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/minigames/kit/tween/Tween.h"

namespace tilematch {

namespace {

// The callers read `start` when they make the tween, so a change to the object during the delay is
// overwritten once the tween begins. `start` and `result` must have the same type, as V is deduced
// from both; that is why callers write 0.0f. `set` can be a lambda or a pointer to a member
// function, since it is stored in a std::function.
template <class T, class V, class Setter>
TweenPtr Lead(T& object, V start, V result, Setter set, float time, const TweenTiming& timing) {
  return std::make_shared<TweenCaseFunction<T, V>>(object, start, result, set)->Start(time, timing);
}

TweenPtr LeadAxis(GameObject& transform, int axis, Vec3 (GameObject::*get)() const, void (GameObject::*put)(Vec3),
                  float to, float time, const TweenTiming& timing) {
  const auto set = [=](GameObject& object, float value) {
    // Reading the whole vector again in each step keeps what other tweens did to the other axes.
    // If one tween moves x from 0 to 4 and another moves y from 0 to 2, both are at (2, 1)
    // halfway.
    Vec3 all = (object.*get)();
    all[axis] = value;
    (object.*put)(all);
  };
  return Lead(transform, (transform.*get)()[axis], to, set, time, timing);
}

// This is a quadratic Bezier curve whose control point is the middle of the line plus `bend`. The
// factor of `bend` is 0 at both ends, 0.375 at a share of 0.25 and 0.5 at its peak in the middle.
Vec3 OnArc(Vec3 from, Vec3 to, Vec3 bend, float share) {
  return Lerp(from, to, share) + bend * (2 * share * (1 - share));
}

// The first check comes with the next step, even if the condition already holds. The default
// timing is scaled, so nothing is checked while Clock::Scale() is 0.
TweenPtr WaitUntil(Owner owner, const std::function<bool()>& hasEnded) {
  const auto check = [hasEnded](TweenCase& tween) {
    if (hasEnded()) tween.Complete();
  };
  return Tween::DoWaitForCondition({owner, check});
}

}  // namespace

TweenPtr DOMove(GameObject& transform, Vec3 to, float time, const TweenTiming& timing) {
  return Lead(transform, transform.Position(), to, &GameObject::SetPosition, time, timing);
}

TweenPtr DOLocalMove(GameObject& transform, Vec3 to, float time, const TweenTiming& timing) {
  return Lead(transform, transform.LocalPosition(), to, &GameObject::SetLocalPosition, time, timing);
}

// The angles are blended as plain numbers, without looking for the shorter way. From 350 to 10 the
// object turns back by 340 degrees.
TweenPtr DOLocalRotate(GameObject& transform, Vec3 angles, float time, const TweenTiming& timing) {
  return Lead(transform, transform.LocalAngles(), angles, &GameObject::SetLocalAngles, time, timing);
}

TweenPtr DOScale(GameObject& transform, Vec3 to, float time, const TweenTiming& timing) {
  const auto set = [](GameObject& object, Vec3 scale) { object.SetLocalScale(scale); };
  return Lead(transform, transform.LocalScale(), to, set, time, timing);
}

TweenPtr DOScale(GameObject& transform, float to, float time, const TweenTiming& timing) {
  return DOScale(transform, Vec3::All(to), time, timing);
}

TweenPtr DOPushScale(GameObject& transform, Vec3 firstScale, Vec3 secondScale, float firstScaleTime,
                     float secondScaleTime, Ease::Type firstScaleEasing, Ease::Type secondScaleEasing,
                     const TweenTiming& timing) {
  const float time = firstScaleTime + secondScaleTime;
  // The tween runs over the elapsed seconds, so each stage can use its own easing. With stages of
  // 0.1 and 0.3 seconds, 0.25 seconds is halfway through the second. An easing set on the returned
  // tween would bend the time of both stages together.
  const auto set = [=, start = transform.LocalScale()](GameObject& object, float elapsed) {
    // If firstScaleTime is 0, an elapsed time of 0 doesn't enter this branch, which avoids
    // dividing by 0.
    if (elapsed < firstScaleTime) {
      return object.SetLocalScale(
          Lerp(start, firstScale, Ease::Interpolate(elapsed / firstScaleTime, firstScaleEasing)));
    }
    const float share = Ease::Interpolate(InverseLerp(firstScaleTime, time, elapsed), secondScaleEasing);
    // At the end `secondScale` is used directly. This also covers a second stage of 0 seconds,
    // where there is no range to take a share of.
    object.SetLocalScale(elapsed < time ? Lerp(firstScale, secondScale, share) : secondScale);
  };
  return Lead(transform, 0.0f, time, set, time, timing);
}

TweenPtr DOPingPongScale(GameObject& transform, float minValue, float maxValue, float time,
                         Ease::Type positiveScaleEasing, Ease::Type negativeScaleEasing, const TweenTiming& timing) {
  // `halves` goes from 0 to 2: up to 1 the scale grows, after that it returns. At 1.5 the way back
  // is at 0.5. The scale that the object has at the start isn't used, so the first step jumps to
  // near `minValue`.
  const auto set = [=](GameObject& object, float halves) {
    object.SetLocalScale(halves < 1 ? Lerp(minValue, maxValue, Ease::Interpolate(halves, positiveScaleEasing))
                                    : Lerp(maxValue, minValue, Ease::Interpolate(halves - 1, negativeScaleEasing)));
  };
  return Lead(transform, 0.0f, 2.0f, set, time, timing);
}

TweenPtr DOShake(GameObject& transform, float magnitude, float time, const TweenTiming& timing) {
  // Each offset is taken from `rest` and not from the last place, so the offsets don't add up. As
  // `rest` is read when the tween is made, other movement of the object in the meantime is undone.
  const auto set = [=, rest = transform.LocalPosition()](GameObject& object, float share) {
    object.SetLocalPosition(share < 1 ? rest + Vec2::OfAngle(Random::Range(0.0f, 360.0f)) * magnitude : rest);
  };
  return Lead(transform, 0.0f, 1.0f, set, time, timing);
}

TweenPtr DOAnchoredPosition(Rect& rect, Vec2 to, float time, const TweenTiming& timing) {
  return Lead(rect, rect.AnchoredPosition(), to, &Rect::SetAnchoredPosition, time, timing);
}

TweenPtr DOColor(Drawable& graphic, Color to, float time, const TweenTiming& timing) {
  return Lead(graphic, graphic.GetColor(), to, &Drawable::SetColor, time, timing);
}

TweenPtr DOFade(Drawable& graphic, float to, float time, const TweenTiming& timing) {
  return Lead(graphic, graphic.Alpha(), to, &Drawable::SetAlpha, time, timing);
}

TweenPtr DOFade(Group& canvasGroup, float to, float time, const TweenTiming& timing) {
  return Lead(canvasGroup, canvasGroup.Alpha(), to, &Group::SetAlpha, time, timing);
}

TweenPtr DOVolume(AudioSource& source, float to, float time, const TweenTiming& timing) {
  return Lead(source, source.Volume(), to, &AudioSource::SetVolume, time, timing);
}

// The number passed to LeadAxis() is the index in Vec3: 0 is x, 1 is y and 2 is z. The eight
// functions below follow the same pattern.
TweenPtr DOMoveX(GameObject& transform, float to, float time, const TweenTiming& timing) {
  return LeadAxis(transform, 0, &GameObject::Position, &GameObject::SetPosition, to, time, timing);
}

TweenPtr DOMoveY(GameObject& transform, float to, float time, const TweenTiming& timing) {
  return LeadAxis(transform, 1, &GameObject::Position, &GameObject::SetPosition, to, time, timing);
}

TweenPtr DOMoveZ(GameObject& transform, float to, float time, const TweenTiming& timing) {
  return LeadAxis(transform, 2, &GameObject::Position, &GameObject::SetPosition, to, time, timing);
}

TweenPtr DOLocalMoveX(GameObject& transform, float to, float time, const TweenTiming& timing) {
  return LeadAxis(transform, 0, &GameObject::LocalPosition, &GameObject::SetLocalPosition, to, time, timing);
}

TweenPtr DOLocalMoveY(GameObject& transform, float to, float time, const TweenTiming& timing) {
  return LeadAxis(transform, 1, &GameObject::LocalPosition, &GameObject::SetLocalPosition, to, time, timing);
}

TweenPtr DOLocalMoveZ(GameObject& transform, float to, float time, const TweenTiming& timing) {
  return LeadAxis(transform, 2, &GameObject::LocalPosition, &GameObject::SetLocalPosition, to, time, timing);
}

TweenPtr DOScaleX(GameObject& transform, float to, float time, const TweenTiming& timing) {
  return LeadAxis(transform, 0, &GameObject::LocalScale, &GameObject::SetLocalScale, to, time, timing);
}

TweenPtr DOScaleY(GameObject& transform, float to, float time, const TweenTiming& timing) {
  return LeadAxis(transform, 1, &GameObject::LocalScale, &GameObject::SetLocalScale, to, time, timing);
}

TweenPtr DOScaleZ(GameObject& transform, float to, float time, const TweenTiming& timing) {
  return LeadAxis(transform, 2, &GameObject::LocalScale, &GameObject::SetLocalScale, to, time, timing);
}

TweenPtr DOMoveXZ(GameObject& transform, float x, float z, float time, const TweenTiming& timing) {
  // The height is read anew in each step, so another tween can change it meanwhile. The 0 for y in
  // the target below is therefore never applied.
  const auto set = [](GameObject& object, Vec3 at) { object.SetPosition({at.x, object.Position().y, at.z}); };
  return Lead(transform, transform.Position(), Vec3(x, 0, z), set, time, timing);
}

TweenPtr DOBezierFollow(GameObject& transform, Ref<GameObject> target, Vec3 bend, float time,
                        const TweenTiming& timing) {
  const auto set = [=, start = transform.Position()](GameObject& object, float share) {
    // The end of the arc is wherever the target is in this step, so the object still arrives on
    // time if the target moves. If the target is gone, the object stays where it is, but the tween
    // runs on and completes as usual.
    if (target) object.SetPosition(OnArc(start, target->Position(), bend, share));
  };
  return Lead(transform, 0.0f, 1.0f, set, time, timing);
}

// The end is fixed here, unlike in DOBezierFollow(), so later changes to whatever `to` was read
// from have no effect.
TweenPtr DOBezierMove(GameObject& transform, Vec3 to, Vec3 bend, float time, const TweenTiming& timing) {
  const auto set = [=, start = transform.Position()](GameObject& object, float share) {
    object.SetPosition(OnArc(start, to, bend, share));
  };
  return Lead(transform, 0.0f, 1.0f, set, time, timing);
}

TweenPtr DoFollow(GameObject& transform, Ref<GameObject> target, float time, const TweenTiming& timing) {
  // Without a bend, the arc becomes the straight line to the target.
  return DOBezierFollow(transform, target, {}, time, timing);
}

TweenPtr DoPath(GameObject& transform, std::vector<Vec3> path, float time, const TweenTiming& timing) {
  // The present position becomes the first point, so a path of two points has two legs. An empty
  // path leaves one point and the object stays in place.
  path.insert(path.begin(), transform.Position());
  const auto set = [path](GameObject& object, float place) {
    // The whole part of `place` picks the leg and the rest is the share of it: 1.25 is a quarter
    // of the way along the second leg. An easing may overshoot, so the index is limited at both
    // ends; a negative float must not be converted to size_t.
    const size_t before = std::min(size_t(std::max(place, 0.0f)), path.size() - 1);
    object.SetPosition(Lerp(path[before], path[std::min(before + 1, path.size() - 1)], place - float(before)));
  };
  return Lead(transform, 0.0f, float(path.size() - 1), set, time, timing);
}

TweenPtr DORotate(GameObject& transform, Vec3 angles, float time, const TweenTiming& timing) {
  return Lead(transform, transform.Angles(), angles, &GameObject::SetAngles, time, timing);
}

TweenPtr DORotateConstant(GameObject& transform, Vec3 degreesPerSecond, float time, const TweenTiming& timing) {
  // The speed is constant only while no easing is set. The target isn't wrapped at 360, so 180
  // degrees per second for 4 seconds adds 720 and makes two full turns.
  return DOLocalRotate(transform, transform.LocalAngles() + degreesPerSecond * time, time, timing);
}

TweenPtr DOLookAt2D(GameObject& transform, Vec3 point, float time, const TweenTiming& timing) {
  // std::remainder brings the difference into the range from -180 to 180. For a direction of 350
  // and an angle of 10 it turns 340 into -20. The point and the position are read once, so later
  // movement isn't followed.
  const float turn = std::remainder((point - transform.Position()).XY().Angle() - transform.Angle(), 360.0f);
  return DORotate(transform, transform.Angles() + Vec3(0, 0, turn), time, timing);
}

TweenPtr DOSize(Rect& rect, Vec2 to, float time, const TweenTiming& timing) {
  return Lead(rect, rect.Size(), to, &Rect::SetSize, time, timing);
}

TweenPtr DOPreferredHeight(Rect& rect, float to, float time, const TweenTiming& timing) {
  return Lead(rect, rect.Height(), to, &Rect::SetHeight, time, timing);
}

TweenPtr DOSize(Camera& camera, float to, float time, const TweenTiming& timing) {
  return Lead(camera, camera.Size(), to, &Camera::SetSize, time, timing);
}

TweenPtr DOFillAmount(Image& image, float to, float time, const TweenTiming& timing) {
  return Lead(image, image.Fill(), to, &Image::SetFill, time, timing);
}

TweenPtr DOFontSize(Text& text, float to, float time, const TweenTiming& timing) {
  return Lead(text, text.ShownSize(), to, &Text::SetSize, time, timing);
}

TweenPtr DOPropertyBlockFloat(Drawable& graphic, const std::string& property, float to, float time,
                              const TweenTiming& timing) {
  // The name is copied into the setter, because the tween goes on after the caller's string may be
  // gone.
  const auto set = [property](Drawable& object, float value) { object.SetLook(property, value); };
  return Lead(graphic, graphic.GetLook(property), to, set, time, timing);
}

TweenPtr DOPropertyBlockColor(Drawable& graphic, const std::string& property, Color to, float time,
                              const TweenTiming& timing) {
  const auto set = [property](Drawable& object, Color value) { object.SetLookColor(property, value); };
  return Lead(graphic, graphic.GetLookColor(property), to, set, time, timing);
}

// No scene object is held here. The lifetime comes from the owner inside `action`, which DoFloat()
// checks before each step.
TweenPtr DOAction(Callback<float> action, float from, float to, float time, const TweenTiming& timing) {
  return Tween::DoFloat(from, to, time, std::move(action), timing);
}

TweenPtr WaitForEnd(Animator& animator) {
  // The lambda keeps only a reference. Passing the animator as the owner as well lets Validate()
  // end the tween before the reference is used after the animator is gone. An animator that isn't
  // playing at the first check completes the tween right then.
  return WaitUntil(&animator, [&animator] { return !animator.IsPlaying(); });
}

TweenPtr WaitForEnd(Particles& particles) {
  // The particles are both owner and reference, for the same reason as the animator above.
  return WaitUntil(&particles, [&particles] { return !particles.IsAlive(true); });
}

TweenPtr OnCompleted(const SceneLoad& load, SimpleCallback callback) {
  // `load` is copied, so the caller needn't keep it. The callback can be added after the start
  // because the tween isn't stepped within this call; even if the scene is already loaded, the
  // callback runs in a later step.
  return WaitUntil(Forever(), [load] { return load.IsDone(); })->OnComplete(std::move(callback));
}

}  // namespace tilematch
