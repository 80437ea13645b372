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

// Plays the states of a clip set, which move and change its object and the objects below it. content/README.md
// describes how clips are written.
// An event in a clip calls the operation of the same name on all other components of the animator's object, but never
// before Play has returned. A disabled animator stops where it is, and goes on when it is enabled again.
// Fields: clips, start, speed, unscaled. Operations: Play, Trigger, Stop.
//
//   Playback opening = animator->Play("Open");
//   co_await opening;
class Animator final : public Component, public Animated, private Dependent {
 public:
  static void Describe(Description<Animator>& type);
  Animator();
  ~Animator() override;

  // Changes the clip set. The objects return to their rest pose, which is how they look without clips. Then the start
  // state of the new set is played.
  void SetClips(ClipSetPtr clips);
  void SetClips(std::string_view path);
  const ClipSetPtr& Clips() const { return clips; }
  // Adds a state to this animator only. It is preferred to a state of the same name in the clip set. The file at `path`
  // must contain a single clip.
  void AddState(std::string_view name, ClipPtr clip);
  void AddState(std::string_view name, std::string_view path);

  // Plays a state from the beginning, even if it is already running, and shows its first pose at once. If the state is
  // missing or the object is inactive, nothing changes and the returned Playback is false. The set's `missing` events
  // are then raised a little later.
  Playback Play(std::string_view state) { return PlayFrom(state, 0); }
  // Like Play, but begins `seconds` into the clip. Events before that moment are not raised.
  Playback PlayFrom(std::string_view state, float seconds);
  // Ends the state and goes back to the rest pose.
  void Stop();

  bool HasState(std::string_view state) const;
  // In seconds. 0 if the state is missing.
  float ClipLength(std::string_view state) const;
  // The name that was last given to Play, even after the clip has finished. Empty before the first Play and after Stop.
  const std::string& State() const { return state; }
  bool IsPlaying() const { return playing; }
  Playback Current() { return {*this, awaited}; }
  // The position in the clip: Time in seconds, Progress from 0 to 1.
  float Time() const { return time; }
  float Progress() const;

  // Changes a parameter. Then plays the state, or sets the values, that the clip set's `on` lists for the new value:
  // with "on": { "IsIn": ["Idle", "Tap"] }, Set("IsIn", 1) plays "Tap". Does nothing if the parameter already has this
  // value. On an inactive object, the change shows once the object is activated.
  Playback Set(std::string_view parameter, int value);
  int Value(std::string_view parameter) const;
  // Plays the state, or sets the values, that the clip set's `on` lists for this parameter. Stores no value, so this
  // works each time.
  Playback Trigger(std::string_view parameter);

  void OnEnabled() override;
  void OnDisabled() override;
  void OnUseEnded() override;

  // Raised when a state begins, with the state's name.
  Event<const std::string&> OnState;
  // Raised for every event of a clip except sounds, after the components have been called.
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
  // Incremented whenever a state begins or is stopped. A function that runs the game's code compares the number before
  // and after, to notice that the game has played another state.
  uint32_t serial = 0;
  // The `serial` of the Playback that is still running, or 0.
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
  // Shows the values that parameters set directly, without a state.
  std::unique_ptr<ClipRig> settings;
  std::vector<std::pair<std::string, ClipPtr>> addedStates;
  std::vector<Parameter> parameters;
  Waiters waiters;
};
