#include "engine/motion/Animator.h"

#include "engine/audio/Audio.h"
#include "engine/files/Authored.h"
#include "engine/motion/ClipRig.h"
#include "engine/motion/ClipSet.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"

REGISTER(Animator);

void Animator::Describe(Description<Animator>& type) {
  type.Field("clips", &Animator::clips)
      .Field("start", &Animator::start)
      .Field("speed", &Animator::speed)
      .Field("unscaled", &Animator::unscaled)
      .AfterChange(&Animator::OnFieldsChanged)
      .Call("Play", &Animator::Play)
      .Call("Trigger", &Animator::Trigger)
      .Call("Stop", &Animator::Stop);
}

Animator::Animator() : Animated(static_cast<Component&>(*this)) {}

Animator::~Animator() = default;

void Animator::SetClips(ClipSetPtr other) {
  clips = std::move(other);
  OnFieldsChanged();
}

void Animator::SetClips(std::string_view path) { SetClips(Authored::Require<ClipSet>(path)); }

void Animator::OnFieldsChanged() {
  if (std::exchange(knownClips, clips) == clips || !begun) return;
  Stop();
  begun = false;
  if (IsRunning()) Begin();
}

void Animator::AddState(std::string_view name, ClipPtr added) {
  std::erase_if(addedStates, [&](const auto& entry) { return entry.first == name; });
  if (added) addedStates.emplace_back(name, std::move(added));
}

void Animator::AddState(std::string_view name, std::string_view path) {
  const ClipSetPtr file = Authored::Require<ClipSet>(path);
  if (file && file->Single()) return AddState(name, file->Single());
  if (Assets::Exists<ClipSet>(path)) Fault::Report(Concat("AddState: \"", path, "\" is not a single clip"));
}

const ClipPtr* Animator::Find(std::string_view name) const {
  for (const auto& [addedName, added] : addedStates) {
    if (addedName == name) return &added;
  }
  return clips ? clips->Find(name) : nullptr;
}

bool Animator::HasState(std::string_view name) const { return Find(name) != nullptr; }

float Animator::ClipLength(std::string_view name) const {
  const ClipPtr* const found = Find(name);
  return found ? (*found)->length : 0;
}

float Animator::Progress() const {
  if (!clip) return 0;
  return clip->length > 0 ? Clamp01(time / clip->length) : 1;
}

Playback Animator::PlayFrom(std::string_view name, float seconds) {
  const ClipPtr* const found = Find(name);
  if (!found || !IsAlive() || !Object().IsActiveInTree()) return Refuse(name);

  Waiters replaced = TakeWaiters();
  state = name;
  clip = *found;
  seconds = std::max(seconds, 0.0f);
  time = clip->loop ? std::fmod(seconds, clip->length) : std::min(seconds, clip->length);
  nextEvent = uint32_t(std::ranges::lower_bound(clip->events, time, {}, &ClipEvent::time) - clip->events.begin());
  startFrame = Clock::Frame();
  playing = !clip->holdsPose;
  owesMissingEvents = false;
  begun = true;
  const uint32_t mine = ++serial;
  if (!IsAttached()) AttachTo(this, true);

  if (playing) {
    awaited = mine;
    StartAdvancing();
    if (!rig) rig = std::make_unique<ClipRig>(Object());
    rig->Use(clip);
    if (serial == mine) rig->Show(time);
  }
  if (serial == mine && !OnState.IsEmpty()) OnState.Raise(std::string(state));
  replaced.Release();
  return {*this, mine};
}

Playback Animator::Refuse(std::string_view name) {
  if (!IsAlive() || !clips || clips->missing.empty()) return {};
  missingState = name;
  owesMissingEvents = true;
  StartAdvancing();
  return {};
}

void Animator::Stop() {
  Waiters released = TakeWaiters();
  Halt();
  state.clear();
  clip = nullptr;
  time = 0;
  if (rig) rig->ReturnToRest();
  released.Release();
}

void Animator::Halt() {
  ++serial;
  playing = false;
}

Playback Animator::Set(std::string_view name, int value) {
  const auto known = std::ranges::find(parameters, name, &Parameter::name);
  if (known != parameters.end() && known->value == value) return {};
  if (known != parameters.end()) parameters.erase(known);
  const Parameter parameter{std::string(name), value, Object().IsActiveInTree()};
  parameters.push_back(parameter);
  return parameter.shown ? Show(parameter) : Playback();
}

int Animator::Value(std::string_view name) const {
  const auto known = std::ranges::find(parameters, name, &Parameter::name);
  return known == parameters.end() ? 0 : known->value;
}

Playback Animator::Trigger(std::string_view name) { return Show({std::string(name), 1}); }

Playback Animator::Show(const Parameter& parameter) {
  const ClipSet::Reaction* const reaction = clips ? clips->ReactionTo(parameter.name, parameter.value) : nullptr;
  if (!reaction || !IsAlive()) return {};
  if (!reaction->state.empty()) return Play(reaction->state);
  if (!reaction->values) return {};
  if (!settings) settings = std::make_unique<ClipRig>(Object());
  settings->Use(reaction->values, true);
  settings->Show(0);
  return {};
}

void Animator::OnEnabled() {
  if (!begun) Begin();
  if (playing) StartAdvancing();
  if (!IsAttached()) AttachTo(this, true);
  for (size_t i = 0; i < parameters.size(); ++i) {
    if (!std::exchange(parameters[i].shown, true)) Show(Parameter(parameters[i]));
  }
}

void Animator::Begin() {
  // A Play on the inactive object may still owe its `missing` events. Remember that, because the Play below forgets it.
  const bool owed = owesMissingEvents;
  const std::string& first = start.empty() && clips ? clips->start : start;
  Stop();
  if (!first.empty() && !Play(first)) Fault::Report(Concat(Object().Name(), ": no start state \"", first, "\""));
  owesMissingEvents = owed;
  begun = true;
}

void Animator::OnOwnerEnded(Ending why) {
  if (why == Ending::UseEnded) return;
  if (why == Ending::Destroyed || !clips || !clips->resume) {
    Halt();
    begun = false;
    parameters.clear();
  }
  // When an object is deactivated, its routines end first, and OnDisabled comes after. So a running animator releases
  // its waiters only in OnDisabled. Otherwise it would wake routines that are about to end.
  if (!IsRunning()) TakeWaiters().Release();
}

void Animator::OnDisabled() {
  if (!Object().IsActiveInTree()) TakeWaiters().Release();
}

void Animator::OnUseEnded() {
  owesMissingEvents = false;
  begun = false;
  parameters.clear();
  Stop();
  if (settings) settings->ReturnToRest();
}

bool Animator::IsSettled() const { return !playing || clip->loop; }

void Animator::Advance(float seconds) {
  if (owesMissingEvents) RaiseMissingEvents();
  if (!playing || !IsRunning()) {
    if (!owesMissingEvents) StopAdvancing();
    return;
  }

  // Time doesn't advance in the frame of the Play. So the first pose can be seen, and states that follow each other
  // take as long as their clips together.
  if (startFrame != Clock::Frame()) time += seconds;
  const float length = clip->length;
  const bool isAtEnd = time >= length - kTimeSlack;
  if (isAtEnd && !clip->loop) time = length;
  const uint32_t mine = serial;
  rig->Show(isAtEnd && clip->loop ? std::fmod(time + kTimeSlack, length) : time);
  if (serial != mine) return;

  while (clip->loop && time >= length - kTimeSlack) {
    if (!RaiseEventsUpTo(length)) return;
    time = std::max(time - length, 0.0f);
    nextEvent = 0;
  }
  if (RaiseEventsUpTo(time) && isAtEnd && !clip->loop) Finish();
}

// Raises the clip's events up to `moment`. Returns false if a handler has ended the state or disabled the animator.
bool Animator::RaiseEventsUpTo(float moment) {
  const uint32_t mine = serial;
  while (nextEvent < clip->events.size() && clip->events[nextEvent].time <= moment + kTimeSlack) {
    // The event stays valid even if a handler plays another state, because `rig` keeps all clips that it has shown.
    Raise(clip->events[nextEvent++], state);
    if (serial != mine || !IsRunning()) return false;
  }
  return true;
}

void Animator::RaiseMissingEvents() {
  owesMissingEvents = false;
  const ClipSetPtr set = clips;
  const std::string asked = missingState;
  const uint32_t mine = serial;
  for (size_t i = 0; set && i < set->missing.size() && serial == mine && IsAlive(); ++i) Raise(set->missing[i], asked);
}

void Animator::Raise(const ClipEvent& event, const std::string& stateName) {
  if (const std::string_view sound = event.SoundName(); !sound.empty()) {
    const bool hasVolume = !std::holds_alternative<std::monostate>(event.argument);
    Audio::Play(sound, {.volume = hasVolume ? detail::NumberOf(event.argument) : 1, .minGap = Audio::kUsualGap});
    return;
  }
  Argument argument = event.argument;
  if (auto* const text = std::get_if<std::string>(&argument)) *text = Strings::Replace(*text, "{state}", stateName);
  for (size_t i = 0; i < Object().Components().size(); ++i) {
    Component& hearer = *Object().Components()[i];
    // Leave out the animator itself. An event named "Play" or "Stop" is meant for the game's components.
    if (&hearer != this) Fault::Guard(hearer.Type().name, event.name, [&] { hearer.Call(event.name, argument); });
  }
  if (IsAlive()) OnEvent.Raise(event.name, argument);
}

void Animator::Finish() {
  playing = false;
  const uint32_t mine = serial;
  TakeWaiters().Release();
  if (serial == mine && IsAlive() && !clip->next.empty()) Play(clip->next);
}

Waiters Animator::TakeWaiters() {
  awaited = 0;
  return std::exchange(waiters, {});
}
