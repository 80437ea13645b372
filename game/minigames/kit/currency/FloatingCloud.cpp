/*
 * Sends a burst of icons from one object to another and can show a floating text with it. Clouds
 * are registered under a hash of their name, each with its settings, a pool of icons and its
 * latest Animation. SpawnCurrency finishes the cloud's previous burst, takes icons from the pool
 * and launches them. Each icon spreads out, flies to the target and makes it bounce, and the first
 * to arrive runs the caller's callback. An instance must exist before a cloud is registered or
 * spawned.
 */
#include "game/minigames/kit/currency/FloatingCloud.h"

#include <utility>

#include "engine/math/Color.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/objects/Strings.h"
#include "engine/objects/Tracked.h"
#include "engine/time/Random.h"
#include "engine/ui/Text.h"
#include "game/minigames/kit/audio/AudioController.h"
#include "game/minigames/kit/helpers/CoreExtensions.h"
#include "game/minigames/kit/tween/Ease.h"
#include "game/minigames/kit/tween/TweenCase.h"
#include "game/minigames/kit/tween/TweenShortcuts.h"

namespace tilematch {

namespace {

// Unscaled time keeps the icons moving while the game's time is slowed or paused.
constexpr TweenTiming kCloudTiming{.unscaledTime = true};
constexpr float kFirstPitch = 0.9f;
constexpr float kPitchStep = 0.01f;

}  // namespace

// One burst of icons on its way to a target. It collects its tweens, so that Kill can stop the
// whole burst at once.
class FloatingCloud::Animation final : public Tracked {
 public:
  Animation(FloatingCloudSettings settings, GameObject& target, SimpleCallback onHit)
      : settings(std::move(settings)), targetTransform(&target), onCurrencyHittedTarget(std::move(onHit)) {}

  void Launch(Image& element, Vec3 start) {
    GameObject& object = element.Object();
    object.SetParent(targetTransform);
    // A pooled icon still has the scale of 0.3 from its last flight, so it is reset before it is
    // placed at the start.
    CoreExtensions::ResetLocal(object).SetPosition(start);
    element.SetColor(Color::White().WithAlpha(0));
    tweenCaseCollection += DOFade(element, 1, 0.2f, kCloudTiming);
    // The icon is already a child of the target, so this start point and the spread are in the
    // target's space. Each icon gets its own random point and duration, which keeps them from
    // moving as one block.
    const Vec3 spread = object.LocalPosition() + Random::InCircle() * settings.cloudRadius;
    tweenCaseCollection += DOLocalMove(object, spread, Random::Range(0.6f, 0.8f), kCloudTiming)
                               ->SetEasing(Ease::Type::CubicOut)
                               ->OnComplete({this, [this, &object] { FlyHome(object); }});
  }

  // Stops the flight. The callback runs now if no icon has arrived yet.
  void Finish() {
    Kill();
    // Kill may have cut off the bounce with the target at up to 1.2 times its size. The target may
    // also be gone by now.
    if (targetTransform) targetTransform->SetLocalScale(1);
    std::exchange(onCurrencyHittedTarget, {})();
  }
  void Kill() { KillActive(tweenCaseCollection); }

 private:
  // The icon shrinks while it moves to the target's own origin, local position zero. It arrives
  // about 1.2 to 1.4 s after launch: 0.6 to 0.8 s to spread, a pause of 0.1 s and a flight of 0.5
  // s.
  void FlyHome(GameObject& element) {
    constexpr TweenTiming kAfterPause{0.1f, true};
    tweenCaseCollection += DOScale(element, 0.3f, 0.5f, kAfterPause)->SetEasing(Ease::Type::ExpoIn);
    tweenCaseCollection +=
        DOLocalMove(element, {}, 0.5f, kAfterPause)->SetEasing(Ease::Type::SineIn)->OnComplete({this, [this, &element] {
                                                                                                  Arrive(element);
                                                                                                }});
  }

  void Arrive(GameObject& element) {
    if (settings.collectAudioClip) AudioController::PlaySound(settings.collectAudioClip, 1, pitch);
    // Each arrival sounds slightly higher than the one before: 0.9, 0.91, 0.92 and so on. A new
    // burst starts again at 0.9.
    pitch += kPitchStep;
    const auto settle = [this] { tweenCaseCollection += DOScale(*targetTransform, 1.0f, 0.1f, kCloudTiming); };
    // The target grows to 1.2 and then settles at 1, so its normal scale has to be 1.
    tweenCaseCollection += DOScale(*targetTransform, 1.2f, 0.15f, kCloudTiming)->OnComplete({this, settle});
    element.SetActive(false);
    // The exchange leaves an empty callback behind, so only the first icon to arrive runs the
    // caller's.
    std::exchange(onCurrencyHittedTarget, {})();
  }

  FloatingCloudSettings settings;
  Ref<GameObject> targetTransform;
  SimpleCallback onCurrencyHittedTarget;
  TweenCaseCollection tweenCaseCollection;
  float pitch = kFirstPitch;
};

REGISTER(FloatingCloud);

void FloatingCloudSettings::Describe(Description<FloatingCloudSettings>& type) {
  using Self = FloatingCloudSettings;
  type.Field("name", &Self::name)
      .Field("cloudRadius", &Self::cloudRadius)
      .Field("template", &Self::elementTemplate)
      .Field("sprite", &Self::sprite)
      .Field("appearAudioClip", &Self::appearAudioClip)
      .Field("collectAudioClip", &Self::collectAudioClip);
}

void FloatingCloud::Describe(Description<FloatingCloud>& type) {
  type.Field("floatingCloudCases", &FloatingCloud::floatingCloudCases)
      .Field("floatingText", &FloatingCloud::floatingText);
}

void FloatingCloud::Initialise() {
  for (const FloatingCloudSettings& settings : floatingCloudCases) RegisterCase(settings);
}

// Uses Kill and not Finish, so callbacks still waiting for an icon don't run. Clouds must be
// registered again before the next spawn.
void FloatingCloud::Clear() {
  if (!instance) return;
  for (auto& [hash, cloud] : std::exchange(instance->floatingCloudLink, {})) {
    if (cloud.animation) cloud.animation->Kill();
    cloud.pool.Clear();
  }
}

void FloatingCloud::RegisterCase(FloatingCloudSettings settings) {
  const int hash = StringToHash(settings.name);
  if (instance->floatingCloudLink.contains(hash)) return Log::Error("Cloud ", settings.name, " already registered!");
  // A cloud without a template gets a plain image of 100 by 100, which takes its sprite when it is
  // spawned.
  if (!settings.elementTemplate)
    settings.elementTemplate = Template::Parse(settings.name, R"({ "image": "", "size": [100, 100] })");
  instance->floatingCloudLink[hash] = {settings, PoolGeneric<Image>({settings.elementTemplate, 0, true})};
}

void FloatingCloud::SpawnCurrency(int hash, GameObject& from, GameObject& to, int elementsAmount, std::string_view text,
                                  SimpleCallback onCurrencyHittedTarget) {
  const auto found = instance->floatingCloudLink.find(hash);
  if (found == instance->floatingCloudLink.end()) {
    Log::Error("Cloud with hash ", hash, " isn't registered!");
    // The callback runs even though no icons fly, so a caller that waits for it can go on.
    return onCurrencyHittedTarget();
  }
  Data& cloud = found->second;
  const auto animation = std::make_shared<Animation>(cloud.settings, to, std::move(onCurrencyHittedTarget));
  // The previous burst must end before its icons go back to the pool. Otherwise its tweens would
  // go on moving icons that the new burst reuses.
  if (const auto last = std::exchange(cloud.animation, animation)) last->Finish();
  cloud.pool.ReturnToPoolEverything();
  if (cloud.settings.appearAudioClip) AudioController::PlaySound(cloud.settings.appearAudioClip);
  for (Image* const element : cloud.pool.GetPooledComponents(elementsAmount)) {
    if (cloud.settings.sprite) element->SetSprite(cloud.settings.sprite);
    animation->Launch(*element, from.Position());
  }
  // Without icons nothing will arrive, so the callback has to run from here.
  if (elementsAmount <= 0) animation->Finish();
  if (!text.empty()) FloatingText(text, from, from.Position());
}

void FloatingCloud::SpawnCurrency(std::string_view key, GameObject& from, GameObject& to, int elementsAmount,
                                  std::string_view text, SimpleCallback onCurrencyHittedTarget) {
  SpawnCurrency(StringToHash(key), from, to, elementsAmount, text, std::move(onCurrencyHittedTarget));
}

// All texts share one label, so a new text replaces the one on show. The label grows for 0.3 s,
// then rises and fades for 0.5 s. A `fontSize` of 0 or less keeps the size the label already has.
void FloatingCloud::FloatingText(std::string_view text, GameObject& target, Vec3 position, float fontSize) {
  Text& label = *instance->floatingText;
  GameObject& object = label.Object();
  label.SetText(text);
  // The last text faded the label to 0.
  label.SetAlpha(1);
  if (fontSize > 0) label.SetSize(fontSize);
  object.SetParent(&target, Keep::Local);
  object.SetPosition(position);
  object.SetLocalScale(0);
  object.SetActive(true);
  const auto leave = [&label, &object] {
    DOFade(label, 0, 0.5f, kCloudTiming)->SetEasing(Ease::Type::ExpoIn);
    DOMove(object, CoreExtensions::AddToY(object.Position(), 0.1f), 0.5f, kCloudTiming)
        ->SetEasing(Ease::Type::QuadIn)
        ->OnComplete({&object, [&object] { object.SetActive(false); }});
  };
  DOScale(object, 1.0f, 0.3f, kCloudTiming)->SetEasing(Ease::Type::CubicOut)->OnComplete({&label, leave});
}

// Callers that pass a hash to SpawnCurrency must get it from here, because the prefix is part of
// it.
int FloatingCloud::StringToHash(std::string_view name) { return StableHash(Concat("FloatingCloud_", name)); }

}  // namespace tilematch
