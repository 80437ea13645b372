#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/audio/Sound.h"
#include "engine/audio/SoundClip.h"
#include "engine/objects/Ref.h"

struct SoundOptions {
  float volume = 1;
  float pitch = 1;
  bool loop = false;
  // The sound stops when its owner goes, or the owner's use ends.
  Owner owner = {};
  // Each playing differs a little in pitch, as far as the clip allows.
  bool vary = true;
  // Nothing plays when the same sound began less than so many seconds ago.
  float minGap = 0;
  float fadeIn = 0;
};

// Sounds and music. They ignore the time scale, and without a device everything answers as it does with one.
//
//   Sound s = Audio::Play("board/match3", {.volume = 0.8f, .pitch = 1.1f});
//   Audio::Music("map-one");
namespace Audio {

// Everything in "music/" and "ambience/" is Music, however it is played.
enum class Bus { Sounds, Music };

// With more, the quietest one-shot gives way.
inline constexpr int kMaxAtOnce = 32;
inline constexpr float kCrossFade = 0.5f;
// The `minGap` that the sound itself asks for, under which many things that happen at once sound as one.
inline constexpr float kUsualGap = -1;

// An unknown name is a fault and plays nothing; so does, without a fault, the empty name or no clip.
Sound Play(std::string_view name, const SoundOptions& options = {});
Sound Play(const SoundClipPtr& clip, const SoundOptions& options = {});
// A clip that is to play later. An unknown name is a fault and gives none; so does, without a fault, the empty name.
SoundClipPtr RequireClip(std::string_view name);
bool Has(std::string_view name);
// Whether it would play with `kUsualGap`.
bool CanPlayAgain(const SoundClipPtr& clip);
// 0 for an unknown one.
float Length(std::string_view name);
// For these and TimesPlayed, "typing" also means "story/typing", and "board" all of that group.
bool IsPlaying(std::string_view name);
void StopAll(std::string_view name, float fade = 0);
// All sounds, but not the music.
void StopAll();
// Decodes ahead, so that the first playing is not a frame late.
void Preload(std::string_view name);

// Cross-fades to "music/<name>", which loops unless it is a jingle. The piece that is playing already plays on.
Sound Music(std::string_view name, float fade = kCrossFade);
void StopMusic(float fade = kCrossFade);
// As given to Music; empty when there is none.
std::string CurrentMusic();

// Sounds begin at 1, music at 0.5. What is muted runs on unheard.
void SetVolume(Bus bus, float volume);
float Volume(Bus bus);
void SetMuted(Bus bus, bool muted);
bool IsMuted(Bus bus);

// By itself the music dips under loud sounds and is silent under a jingle.
// Holds the music down, as under dialogue, until Unduck or the owner's end. The deepest dip holds.
void Duck(Owner owner, float decibels = 4);
void Unduck(Owner owner);

struct Heard {
  std::string name;
  // What reaches the ear: with fades, ducking, the bus's volume and its mute.
  float volume = 0;
  float pitch = 1;
  bool loop = false;
  // On Clock::Unscaled.
  double began = 0;
};

// For tests and the driver, oldest first: what plays now, and the last thousand starts with their full volumes.
std::vector<Heard> Playing();
std::vector<Heard> Played();
int TimesPlayed(std::string_view name);
void ForgetPlayed();

// For measurements: what is heard from now on, left and right in turn at 44,100 a second, in place of the machine's
// loudspeakers. Who empties it in between saves memory.
std::shared_ptr<std::vector<float>> Record();

// For App.
void Update();

}  // namespace Audio
