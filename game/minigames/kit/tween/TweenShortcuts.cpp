#include "game/minigames/kit/tween/TweenShortcuts.h"

#include <memory>

#include "engine/audio/AudioSource.h"
#include "engine/draw/Drawable.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Random.h"
#include "engine/ui/Group.h"
#include "engine/ui/Rect.h"

namespace tilematch {

namespace {

template <class T, class V, class Setter>
TweenPtr Lead(T& object, V start, V result, Setter set, float time, const TweenTiming& timing) {
  return std::make_shared<TweenCaseFunction<T, V>>(object, start, result, set)->Start(time, timing);
}

}  // namespace

TweenPtr DOMove(GameObject& transform, Vec3 to, float time, const TweenTiming& timing) {
  return Lead(transform, transform.Position(), to, &GameObject::SetPosition, time, timing);
}

TweenPtr DOLocalMove(GameObject& transform, Vec3 to, float time, const TweenTiming& timing) {
  return Lead(transform, transform.LocalPosition(), to, &GameObject::SetLocalPosition, time, timing);
}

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
  const auto set = [=, start = transform.LocalScale()](GameObject& object, float elapsed) {
    if (elapsed < firstScaleTime) {
      return object.SetLocalScale(
          Lerp(start, firstScale, Ease::Interpolate(elapsed / firstScaleTime, firstScaleEasing)));
    }
    const float share = Ease::Interpolate(InverseLerp(firstScaleTime, time, elapsed), secondScaleEasing);
    object.SetLocalScale(elapsed < time ? Lerp(firstScale, secondScale, share) : secondScale);
  };
  return Lead(transform, 0.0f, time, set, time, timing);
}

TweenPtr DOPingPongScale(GameObject& transform, float minValue, float maxValue, float time,
                         Ease::Type positiveScaleEasing, Ease::Type negativeScaleEasing, const TweenTiming& timing) {
  const auto set = [=](GameObject& object, float halves) {
    object.SetLocalScale(halves < 1 ? Lerp(minValue, maxValue, Ease::Interpolate(halves, positiveScaleEasing))
                                    : Lerp(maxValue, minValue, Ease::Interpolate(halves - 1, negativeScaleEasing)));
  };
  return Lead(transform, 0.0f, 2.0f, set, time, timing);
}

TweenPtr DOShake(GameObject& transform, float magnitude, float time, const TweenTiming& timing) {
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

}  // namespace tilematch
