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
  // The sound stops when its owner is destroyed or returned to its pool (GameObject::EndUse).
  Owner owner = {};
  // Whether the pitch varies a little each time, as far as the clip allows (SoundClip::vary).
  bool vary = true;
  // In seconds. If the same sound has started less than this ago, nothing is played.
  float minGap = 0;
  float fadeIn = 0;
};

// Plays sounds and music. The time scale doesn't affect them. Without a sound device, all functions return the same as
// with one.
//
//   Sound s = Audio::Play("board/match3", {.volume = 0.8f, .pitch = 1.1f});
//   Audio::Music("map-one");
namespace Audio {

// The two groups with a volume of their own. All files in "music/" and "ambience/" belong to Music, even if they are
// played with Play.
enum class Bus { Sounds, Music };

// The maximum number of sounds that play together. If another one starts, the quietest stops. Music and loops are never
// stopped for this.
inline constexpr int kMaxAtOnce = 32;
inline constexpr float kCrossFade = 0.5f;
// Pass this as `minGap` to use the clip's own gap (SoundClip::gap). Then many things that happen at once make only one
// sound.
inline constexpr float kUsualGap = -1;

// Starts a sound. An unknown name is a fault, and nothing is played. An empty name or a null clip plays nothing either,
// but is no fault.
Sound Play(std::string_view name, const SoundOptions& options = {});
Sound Play(const SoundClipPtr& clip, const SoundOptions& options = {});
// Returns a clip to be played later. Returns null for an unknown name, which is a fault, and for an empty name, which
// is not.
SoundClipPtr RequireClip(std::string_view name);
bool Has(std::string_view name);
// False if Play with `kUsualGap` would skip the clip, because it has only just been played.
bool CanPlayAgain(const SoundClipPtr& clip);
// In seconds. 0 for an unknown sound.
float Length(std::string_view name);
// IsPlaying, StopAll, Preload and TimesPlayed also take a part of the name: "typing" means "story/typing", and "board"
// means all sounds in "board/".
bool IsPlaying(std::string_view name);
void StopAll(std::string_view name, float fade = 0);
// Stops all sounds except those in "music/".
void StopAll();
// Decodes short sounds in advance. Otherwise a sound starts a frame late when it is first played.
void Preload(std::string_view name);

// Cross-fades to "music/<name>". Most pieces loop; jingles and the film's music are played once. If the piece is
// already playing, it just goes on.
Sound Music(std::string_view name, float fade = kCrossFade);
void StopMusic(float fade = kCrossFade);
// Returns the name that was given to Music, or an empty text if no music is playing.
std::string CurrentMusic();

// From 0 to 1. At first, sounds have 1 and music has 0.5. Muted sounds go on silently.
void SetVolume(Bus bus, float volume);
float Volume(Bus bus);
void SetMuted(Bus bus, bool muted);
bool IsMuted(Bus bus);

// Lowers the music, for example during a dialogue, until you call Unduck or the owner is destroyed. If there are
// several owners, the largest number of decibels counts.
// Loud sounds and jingles need no call: they lower the music by themselves.
void Duck(Owner owner, float decibels = 4);
void Unduck(Owner owner);

struct Heard {
  std::string name;
  // The volume at the loudspeaker, after fades, ducking, and the volume and mute of the bus. Played returns the volume
  // before fades and ducking.
  float volume = 0;
  float pitch = 1;
  bool loop = false;
  // When the sound started, on Clock::Unscaled.
  double began = 0;
};

// For tests and the driver, the oldest first. Playing returns what plays now. Played returns the last 1,000 sounds that
// were started.
std::vector<Heard> Playing();
std::vector<Heard> Played();
int TimesPlayed(std::string_view name);
void ForgetPlayed();

// For measurements. From now on, sound goes into the returned list instead of the loudspeakers: left and right samples
// in turn, 44,100 of each a second. You can empty the list at any time to save memory.
std::shared_ptr<std::vector<float>> Record();

// App calls this once a frame.
void Update();

}  // namespace Audio
