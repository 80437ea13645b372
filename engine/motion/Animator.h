#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/motion/Playback.h"
#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/time/Animated.h"

struct Clip;
struct ClipEvent;
class ClipRig;
class ClipSet;
using ClipPtr = std::shared_ptr<const Clip>;
using ClipSetPtr = std::shared_ptr<const ClipSet>;

// Plays the states of a clip set on its object and those below it; content/README.md tells how clips are written.
// Their events call the operation of that name on all components of the object, never inside Play.
// A disabled animator stands where it is. Fields: clips, start, speed, unscaled. Operations: Play, Trigger, Stop.
//
//   Playback opening = animator->Play("Open");
//   co_await opening;
class Animator final : public Component, public Animated, private Dependent {
 public:
  static void Describe(Description<Animator>& type);
  Animator();
  ~Animator() override;

  // Goes back to the rest pose and begins in the start state of the new set.
  void SetClips(ClipSetPtr clips);
  void SetClips(std::string_view path);
  const ClipSetPtr& Clips() const { return clips; }
  // For this animator alone; it stands before a state of the set. The path names a file with a single clip.
  void AddState(std::string_view name, ClipPtr clip);
  void AddState(std::string_view name, std::string_view path);

  // From the beginning, also when that state runs already; the first pose shows at once. With a missing state or on
  // an inactive object all stays as it is, the answer is false, and the set's `missing` events follow.
  Playback Play(std::string_view state) { return PlayFrom(state, 0); }
  // Events before that moment are not raised.
  Playback PlayFrom(std::string_view state, float seconds);
  // Ends the state and goes back to the rest pose.
  void Stop();

  bool HasState(std::string_view state) const;
  // 0 for a missing one.
  float ClipLength(std::string_view state) const;
  // The name that was asked for, also after its clip has finished; empty before the first.
  const std::string& State() const { return state; }
  bool IsPlaying() const { return playing; }
  Playback Current() { return {*this, awaited}; }
  // Seconds into the clip, and the same from 0 to 1.
  float Time() const { return time; }
  float Progress() const;

  // Parameters, as the set's `on` maps them; others do nothing. A value that stays the same plays nothing anew.
  // One that is set on an inactive object is shown at its activation.
  Playback Set(std::string_view parameter, int value);
  int Value(std::string_view parameter) const;
  Playback Trigger(std::string_view parameter);

  void OnEnabled() override;
  void OnDisabled() override;
  void OnUseEnded() override;

  // A state has begun.
  Event<const std::string&> OnState;
  // Every event of a clip, after the components have heard it.
  Event<const std::string&, const Argument&> OnEvent;

 private:
  friend class Playback;

  struct Parameter {
    std::string name;
    int value = 0;
    bool shown = true;
  };

  void Advance(float seconds) override;
  bool IsSettled() const override;
  void OnOwnerEnded(Ending why) override;

  void OnFieldsChanged();
  void Begin();
  const ClipPtr* Find(std::string_view name) const;
  Playback Refuse(std::string_view name);
  Playback Show(const Parameter& parameter);
  bool RaiseEventsUpTo(float moment);
  void RaiseMissingEvents();
  void Raise(const ClipEvent& event, const std::string& stateName);
  void Finish();
  void Halt();
  Waiters TakeWaiters();

  ClipPtr clip;
  std::unique_ptr<ClipRig> rig;
  float time = 0;
  uint32_t nextEvent = 0;
  // Counts the changes of state, so that whoever runs game code can tell that it has been overtaken.
  uint32_t serial = 0;
  // The serial of the Playback that has not ended yet, or 0.
  uint32_t awaited = 0;
  int64_t startFrame = 0;
  bool playing = false;
  bool owesMissingEvents = false;
  bool begun = false;

  ClipSetPtr clips;
  ClipSetPtr knownClips;
  std::string start;
  std::string state;
  std::string missingState;
  // For the values that parameters set.
  std::unique_ptr<ClipRig> settings;
  std::vector<std::pair<std::string, ClipPtr>> addedStates;
  std::vector<Parameter> parameters;
  Waiters waiters;
};
