/*
 * Calculates the state of the playing sounds from the unscaled clock, whether or not there is a
 * speaker. Play decides if a sound may begin, creates its voice and records it in `starts`, which
 * later calls use for the gap and the rising pitch. Update moves the voices on, removes those that
 * have ended, adjusts the ducking of the music, and then passes the gains and pitches on. Data
 * flows only towards the Loudspeaker, so slow loading or a missing device doesn't change the
 * results here.
 */
#include "engine/audio/Mixer.h"

#include "engine/audio/Loudspeaker.h"
#include "engine/audio/SoundTape.h"
#include "engine/math/Vec.h"
#include "engine/objects/PerApp.h"
#include "engine/run/App.h"
#include "engine/time/Clock.h"

namespace {

constexpr float kMusicVolume = 0.5f;
constexpr float kLoudEnoughToDuck = -18;
constexpr float kDuckDecibels = 6;
constexpr float kDuckSeconds = 0.05f;
constexpr float kReturnSeconds = 0.5f;
constexpr float kLowestPitch = 0.05f;
constexpr float kHighestPitch = 8;
constexpr size_t kStartsKept = 1000;
// In seconds. If a sound with SoundClip::rise hasn't been played for this long, it begins at its first pitch again.
constexpr float kRowEnds = 1;
constexpr uint64_t kVariationSeed = 1365;
// In seconds. Times that are this close count as equal, because the lengths of the frames don't add up exactly.
constexpr float kSlack = 1e-4f;

PerApp<Mixer> mix;
// Ids are never reused while the program runs. Otherwise a Sound in a static variable could stand for a sound of a
// later App.
uint64_t lastId = 0;

// For example, 0 dB gives 1, -6 dB about 0.5 and -20 dB 0.1.
float GainOf(float decibels) { return std::pow(10.0f, decibels / 20); }

float PitchOf(const Voice& voice) { return std::clamp(voice.pitch * voice.variation, kLowestPitch, kHighestPitch); }

}  // namespace

void Ramp::MoveTo(float level, float seconds) {
  target = level;
  secondsLeft = seconds;
  // With 0 seconds this jumps to the target at once, without waiting for the next Update.
  Advance(0);
}

void Ramp::Advance(float seconds) {
  // Divides by the time that is left, which keeps the steps even. From 1 to 0 in 0.5 s with steps
  // of 0.1 s, the first goes 0.1/0.5 of the way, to 0.8, and the second 0.1/0.4 of the rest, to
  // 0.6. The comparison also prevents a division by zero.
  value = secondsLeft <= seconds + kSlack ? target : Lerp(value, target, seconds / secondsLeft);
  secondsLeft = std::max(secondsLeft - seconds, 0.0f);
}

void Voice::Stop(float seconds) {
  // A later, slower stop must not lengthen a fade that is already about to end.
  if (stopping && fade.secondsLeft < seconds) return;
  stopping = true;
  // A paused voice can't be heard, so it ends without a fade.
  fade.MoveTo(0, paused ? 0 : seconds);
}

Mixer& Mixer::Get() { return *mix; }

// The seed is fixed, so the same sequence of calls gets the same variations in every run.
Mixer::Mixer() : variations(kVariationSeed) {
  Level(Audio::Bus::Music).volume = kMusicVolume;
  if (App::Current() && App::Current()->GetSetup().sound) speaker = std::make_unique<Loudspeaker>();
}

// Defined here because the header only declares Loudspeaker, and the unique_ptr needs the complete
// type to delete it.
Mixer::~Mixer() = default;

uint64_t Mixer::Play(const SoundClipPtr& clip, const SoundOptions& options) {
  const OwnerUse ownerUse(options.owner);
  if (!clip || ownerUse.IsOver() || !CanPlayAgain(*clip, options.minGap)) return 0;
  // Music begins even if no voice could give way. MakeRoom is still called for it first, and stops
  // a voice if it can.
  if (!MakeRoom() && !clip->IsMusic()) return 0;

  Voice& voice =
      voices.emplace_back(Voice{.id = ++lastId, .clip = clip, .ownerUse = ownerUse, .began = Clock::Unscaled()});
  const Start* const last = clip->rise.empty() ? nullptr : LastWithin(*clip, kRowEnds);
  const size_t inRow = last ? last->inRow + 1 : 0;
  // With a rise of 1, 1.1 and 1.2, the third start in a row has `inRow` 2 and gets 1.2. Further
  // starts stay at that last value.
  voice.pitch = options.pitch * (clip->rise.empty() ? 1 : clip->rise[std::min(inRow, clip->rise.size() - 1)]);
  voice.loop = options.loop;
  // `vary` is in percent: with 5, a random value of 0 gives the factor 0.95, and 1 gives 1.05.
  if (options.vary && clip->vary > 0) voice.variation = 1 + Lerp(-clip->vary, clip->vary, variations.NextValue()) / 100;
  voice.volume.MoveTo(std::max(options.volume, 0.0f), 0);
  voice.fade.value = 0;
  voice.fade.MoveTo(1, options.fadeIn);

  starts.push_back({clip, Hear(voice), inRow});
  // Hear includes the fade, which is still 0 at the beginning of a fade-in. The record gets the
  // volume without fade and ducking instead.
  starts.back().heard.volume = voice.volume.value * BusGain(*clip);
  if (starts.size() > kStartsKept) starts.pop_front();
  // Tells the speaker now instead of in the next Update, so that loading begins at once.
  TellSpeaker(voice);
  return voice.id;
}

void Mixer::Preload(const SoundClip& clip) {
  if (speaker) speaker->Preload(clip);
}

bool Mixer::CanPlayAgain(const SoundClip& clip, float gap) const {
  return !LastWithin(clip, gap == Audio::kUsualGap ? clip.gap : gap);
}

const Mixer::Start* Mixer::LastWithin(const SoundClip& clip, float seconds) const {
  const double since = Clock::Unscaled() - seconds + kSlack;
  // Goes back from the newest start and can stop at the first one that is too old, because
  // `starts` is in order of time. The slack lets a sound with a gap of 0.1 s begin again after
  // exactly 0.1 s, and with a gap of 0 even twice in one frame.
  for (auto start = starts.rbegin(); start != starts.rend() && start->heard.began > since; ++start) {
    if (start->clip->name == clip.name) return &*start;
  }
  return nullptr;
}

bool Mixer::MakeRoom() {
  int count = 0;
  Voice* quietest = nullptr;
  const auto loudness = [](const Voice& voice) { return voice.volume.value * GainOf(voice.clip->loudness); };
  for (Voice& voice : voices) {
    if (voice.IsOver()) continue;
    ++count;
    // Loops and music count towards the limit but never give way, because their absence would be
    // noticed for longer. If nothing else is playing, there is no room.
    if (voice.loop || voice.clip->IsMusic()) continue;
    if (!quietest || loudness(voice) < loudness(*quietest)) quietest = &voice;
  }
  if (count < Audio::kMaxAtOnce) return true;
  // Without a fade the voice is over immediately, so its place is free before the new one is
  // added.
  if (quietest) quietest->Stop(0);
  return quietest != nullptr;
}

Voice* Mixer::Find(uint64_t id) {
  const auto voice = std::ranges::find(voices, id, &Voice::id);
  return voice == voices.end() || voice->IsOver() ? nullptr : &*voice;
}

std::vector<Voice*> Mixer::Voices() {
  std::vector<Voice*> living;
  for (Voice& voice : voices) {
    if (!voice.IsOver()) living.push_back(&voice);
  }
  return living;
}

Audio::Heard Mixer::Hear(const Voice& voice) const {
  return {voice.clip->name, Gain(voice), PitchOf(voice), voice.loop, voice.began};
}

std::shared_ptr<std::vector<float>> Mixer::Record() {
  const auto samples = std::make_shared<SoundTape::Samples>();
  speaker = std::make_unique<Loudspeaker>(std::make_shared<SoundTape>(samples));
  return samples;
}

void Mixer::Update() {
  const float seconds = Clock::UnscaledDelta();
  for (Voice& voice : voices) {
    // No voice gets the id 0, so it can mark those to be removed below.
    if (!Advance(voice, seconds)) voice.id = 0;
  }
  std::erase_if(voices, [](const Voice& voice) { return voice.id == 0; });
  std::erase_if(dips, [](const Dip& dip) { return dip.ownerUse.IsOver(); });

  const float wanted = WantedDucking();
  // Only a changed target starts a new ramp. Restarting it in every frame would keep resetting the
  // time that is left.
  if (wanted != ducking.target) ducking.MoveTo(wanted, wanted < ducking.value ? kDuckSeconds : kReturnSeconds);
  ducking.Advance(seconds);

  if (!speaker) return;
  speaker->Update();
  for (const Voice& voice : voices) TellSpeaker(voice);
}

// Moves the sound on by this time. Returns false if it has ended.
bool Mixer::Advance(Voice& voice, float seconds) {
  voice.volume.Advance(seconds);
  voice.fade.Advance(seconds);
  // The position is in seconds of the clip: at pitch 2, a clip of 1 s ends after 0.5 s.
  if (!voice.paused) voice.time += seconds * PitchOf(voice);
  if (voice.loop && voice.clip->length > 0) voice.time = std::fmod(voice.time, voice.clip->length);
  const bool ranOut = !voice.loop && !voice.paused && voice.time >= voice.clip->length - kSlack;
  if (!ranOut && !voice.IsOver()) return true;
  // Only a sound that ran out by itself may ring out. One that was stopped or lost its owner is
  // cut off.
  if (speaker) speaker->End(voice.id, !voice.IsOver());
  return false;
}

float Mixer::WantedDucking() const {
  float decibels = 0;
  // The strongest dip counts, not the sum. A dip of 4 dB and a loud sound with 6 dB give 6 dB, a
  // gain of about 0.5.
  for (const Dip& dip : dips) decibels = std::max(decibels, dip.decibels);
  for (const Voice& voice : voices) {
    if (voice.paused || voice.stopping || voice.volume.value * BusGain(*voice.clip) == 0) continue;
    // A jingle silences the other music completely, whatever the dips say. Gain exempts the jingle
    // itself.
    if (voice.clip->IsJingle()) return 0;
    if (!voice.clip->IsMusic() && voice.clip->loudness >= kLoudEnoughToDuck)
      decibels = std::max(decibels, kDuckDecibels);
  }
  return GainOf(-decibels);
}

float Mixer::BusGain(const SoundClip& clip) const {
  // Ambience follows the volume of the music bus but isn't ducked, because Gain only ducks clips
  // that are music.
  const bool isBackground = clip.IsMusic() || clip.name.starts_with("ambience/");
  const BusLevel& level = buses[size_t(isBackground ? Audio::Bus::Music : Audio::Bus::Sounds)];
  return level.muted ? 0 : level.volume;
}

float Mixer::Gain(const Voice& voice) const {
  const bool isDucked = voice.clip->IsMusic() && !voice.clip->IsJingle();
  return voice.volume.value * voice.fade.value * BusGain(*voice.clip) * (isDucked ? ducking.value : 1);
}

void Mixer::TellSpeaker(const Voice& voice) {
  if (!speaker) return;
  speaker->Follow(voice.id, *voice.clip, float(voice.time), {Gain(voice), PitchOf(voice), voice.loop, voice.paused});
}
