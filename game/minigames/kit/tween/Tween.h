#pragma once

#include <array>
#include <memory>
#include <optional>
#include <vector>

#include "engine/math/Color.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/minigames/kit/helpers/SimpleCallback.h"
#include "game/minigames/kit/tween/TweenCase.h"

namespace tilematch {

// Runs the tweens and routines of the kit. They all end when this component is destroyed. Tweens with
// UpdateMethod::FixedStep advance fifty times a second.
class Tween final : public Component {
 public:
  static void Initialise(int tweensUpdateCount, int tweensFixedUpdateCount, int tweensLateUpdateCount, bool systemLogs);
  static void AddTween(const TweenPtr& tween, UpdateMethod updateMethod);
  static void MarkForKilling(const TweenPtr& tween);
  static void Pause(UpdateMethod method) { ForEach(method, &TweenCase::Pause); }
  static void Resume(UpdateMethod method) { ForEach(method, &TweenCase::Resume); }
  static void Remove(UpdateMethod method) { ForEach(method, &TweenCase::Kill); }
  static void PauseAll() { ForEach({}, &TweenCase::Pause); }
  static void ResumeAll() { ForEach({}, &TweenCase::Resume); }
  static void RemoveAll() { ForEach({}, &TweenCase::Kill); }

  static TweenPtr DelayedCall(float delay, SimpleCallback callback, const TweenTiming& timing = {});
  // These two tweens end when the owner of their callback is destroyed.
  static TweenPtr DoFloat(float start, float result, float time, Callback<float> callback,
                          const TweenTiming& timing = {});
  static TweenPtr DoColor(Color start, Color result, float time, Callback<Color> callback,
                          const TweenTiming& timing = {});
  // Calls the callback in every step, until the callback completes the tween.
  static TweenPtr DoWaitForCondition(Callback<TweenCase&> callback, const TweenTiming& timing = {});
  static TweenPtr NextFrame(SimpleCallback callback, int framesOffset = 1, const TweenTiming& timing = {});

  static Running InvokeCoroutine(Routine routine);
  static void StopCustomCoroutine(const Running& handle) { handle.Stop(); }

  // Every tween that starts between these two calls is added to the returned collection.
  static std::shared_ptr<TweenCaseCollection> BeginTweenCaseCollection();
  static void EndTweenCaseCollection();

  void OnCreated() override;
  void OnUpdate() override;
  void OnLateUpdate() override;
  void OnDestroyed() override;

 private:
  struct Phase {
    std::vector<TweenPtr> tweens;
    size_t capacity = 0;
    std::optional<size_t> lowestKilled;
    int64_t framesCount = 0;
  };

  static void ForEach(std::optional<UpdateMethod> method, TweenPtr (TweenCase::*change)());
  Phase& PhaseOf(UpdateMethod method) { return phases[size_t(method)]; }
  void Advance(UpdateMethod method, float scaledStep, float realStep);
  void RemoveKilled(Phase& phase) const;

  static inline Ref<Tween> instance;
  std::array<Phase, 3> phases;
  float fixedTimeOwed = 0;
  bool systemLogs = false;
  std::shared_ptr<TweenCaseCollection> activeTweenCaseCollection;
};

}  // namespace tilematch
