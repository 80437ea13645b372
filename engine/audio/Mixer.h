#pragma once

#include <array>
#include <deque>
#include <memory>
#include <vector>

#include "engine/audio/Audio.h"
#include "engine/time/Random.h"

class Loudspeaker;

// A number that moves evenly to another one, such as the volume during a fade.
struct Ramp {
  void MoveTo(float level, float seconds);
  void Advance(float seconds);

  float value = 1;
  float target = 1;
  float secondsLeft = 0;
};

// An owner in its present use. The use is over when the owner is destroyed or returned to its pool
// (GameObject::EndUse). Without an owner it is never over.
class OwnerUse {
 public:
  explicit OwnerUse(Handle owner = {}) : owner(owner), use(owner.UseNumber()) {}

  bool IsOver() const { return owner != Handle() && (!owner || owner.UseNumber() != use); }
  bool IsOf(Handle other) const { return owner == other; }

 private:
  Handle owner;
  uint32_t use;
};

// The state of one playing sound. Game code holds a Sound, which contains only the id.
struct Voice {
  // True if the sound has faded out or its owner is gone. Such a voice stays in the list until the next Update.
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

// Knows all sounds that are playing, and calculates how loud they are. Uses the unscaled clock. Private to this folder.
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
    // How often the same sound had been started shortly before. Selects the pitch from SoundClip::rise.
    size_t inRow = 0;
    // Set by Audio::ForgetPlayed. Audio::Played then leaves out this start, but the next one must still keep its gap.
    bool isForgotten = false;
  };

  static Mixer& Get();
  Mixer();
  ~Mixer();

  // Returns the id of the new voice, or 0 if nothing is played.
  uint64_t Play(const SoundClipPtr& clip, const SoundOptions& options);
  // False if the sound has started less than `gap` seconds ago.
  bool CanPlayAgain(const SoundClip& clip, float gap) const;
  void Preload(const SoundClip& clip);
  // Find returns null if the sound has ended. The pointers from Find and Voices are valid until the next Play or
  // Update.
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
