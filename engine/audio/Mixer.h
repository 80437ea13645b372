#pragma once

#include <array>
#include <deque>
#include <memory>
#include <vector>

#include "engine/audio/Audio.h"
#include "engine/time/Random.h"

class Loudspeaker;

// A level on its way to another.
struct Ramp {
  void MoveTo(float level, float seconds);
  void Advance(float seconds);

  float value = 1;
  float target = 1;
  float secondsLeft = 0;
};

// An owner for one use; nobody's lasts for ever.
class OwnerUse {
 public:
  explicit OwnerUse(Handle owner = {}) : owner(owner), use(owner.UseNumber()) {}

  bool IsOver() const { return owner != Handle() && (!owner || owner.UseNumber() != use); }
  bool IsOf(Handle other) const { return owner == other; }

 private:
  Handle owner;
  uint32_t use;
};

// What a Sound stands for.
struct Voice {
  // A short fade may have ended the sound since the last frame, and so may its owner.
  bool IsOver() const { return (stopping && fade.value == 0) || ownerUse.IsOver(); }
  void Stop(float seconds);

  uint64_t id = 0;
  SoundClipPtr clip;
  OwnerUse ownerUse;
  double began = 0;
  double time = 0;
  Ramp volume;
  Ramp fade;
  float pitch = 1;
  float variation = 1;
  bool loop = false;
  bool paused = false;
  bool stopping = false;
};

// All that plays and how loud, on the unscaled clock. For engine/audio only.
class Mixer {
 public:
  struct BusLevel {
    float volume = 1;
    bool muted = false;
  };
  struct Dip {
    OwnerUse ownerUse;
    float decibels = 0;
  };
  struct Start {
    SoundClipPtr clip;
    Audio::Heard heard;
    // How many of its kind have followed each other closely, for `SoundClip::rise`.
    size_t inRow = 0;
    // No more to be told of; the next ones still keep their gap from it.
    bool isForgotten = false;
  };

  static Mixer& Get();
  Mixer();
  ~Mixer();

  // The new voice's id; 0 when nothing plays.
  uint64_t Play(const SoundClipPtr& clip, const SoundOptions& options);
  // False when it began less than `gap` seconds ago.
  bool CanPlayAgain(const SoundClip& clip, float gap) const;
  void Preload(const SoundClip& clip);
  // None once it is over. The pointers are good until the next Play or Update.
  Voice* Find(uint64_t id);
  std::vector<Voice*> Voices();
  Audio::Heard Hear(const Voice& voice) const;
  BusLevel& Level(Audio::Bus bus) { return buses[size_t(bus)]; }
  std::shared_ptr<std::vector<float>> Record();
  void Update();

  std::vector<Dip> dips;
  std::deque<Start> starts;
  uint64_t music = 0;
  std::string musicName;

 private:
  const Start* LastWithin(const SoundClip& clip, float seconds) const;
  bool MakeRoom();
  bool Advance(Voice& voice, float seconds);
  float WantedDucking() const;
  float BusGain(const SoundClip& clip) const;
  float Gain(const Voice& voice) const;
  void TellSpeaker(const Voice& voice);

  std::vector<Voice> voices;
  std::array<BusLevel, 2> buses;
  Ramp ducking;
  Random variations;
  std::unique_ptr<Loudspeaker> speaker;
};
