/*
 * Turns names into clips with the help of Assets and hands them to the one Mixer, which holds all
 * the state: voices, bus levels, dips and the record of started sounds. Callers get a Sound that
 * wraps the id of a voice. The current music is just such an id, kept in the Mixer together with
 * the name it was asked for by.
 */
#include "engine/audio/Audio.h"

#include "engine/audio/Mixer.h"
#include "engine/math/Vec.h"
#include "engine/objects/Strings.h"

namespace {

// Music that is fading out counts as none, even while it can still be heard. Asking for the same
// piece during its fade therefore starts it anew.
Voice* MusicVoice() {
  Voice* const voice = Mixer::Get().Find(Mixer::Get().music);
  return voice && !voice->stopping ? voice : nullptr;
}

}  // namespace

SoundClipPtr Audio::RequireClip(std::string_view name) {
  if (name.empty()) return nullptr;
  SoundClipPtr clip = Assets::Load<SoundClip>(name);
  if (!clip) {
    Fault::Report(Concat("there is no sound \"", name, "\"", Strings::Suggestion(name, Assets::Paths<SoundClip>())));
  }
  return clip;
}

Sound Audio::Play(std::string_view name, const SoundOptions& options) { return Play(RequireClip(name), options); }

Sound Audio::Play(const SoundClipPtr& clip, const SoundOptions& options) {
  return Sound(Mixer::Get().Play(clip, options));
}

bool Audio::Has(std::string_view name) { return Assets::Exists<SoundClip>(name); }

bool Audio::CanPlayAgain(const SoundClipPtr& clip) { return clip && Mixer::Get().CanPlayAgain(*clip, kUsualGap); }

float Audio::Length(std::string_view name) {
  const SoundClipPtr clip = Assets::Load<SoundClip>(name);
  return clip ? clip->length : 0;
}

bool Audio::IsPlaying(std::string_view name) {
  return std::ranges::any_of(Mixer::Get().Voices(),
                             [&](const Voice* voice) { return !voice->paused && voice->clip->IsCalled(name); });
}

void Audio::StopAll(std::string_view name, float fade) {
  for (Voice* const voice : Mixer::Get().Voices()) {
    if (voice->clip->IsCalled(name)) voice->Stop(fade);
  }
}

void Audio::StopAll() {
  for (Voice* const voice : Mixer::Get().Voices()) {
    if (!voice->clip->IsMusic()) voice->Stop(0);
  }
}

void Audio::Preload(std::string_view name) {
  // The name may be only a part, such as a folder, so all clips are compared with it instead of
  // loading one by its path.
  for (const SoundClipPtr& clip : Assets::LoadAll<SoundClip>("")) {
    if (clip->IsCalled(name)) Mixer::Get().Preload(*clip);
  }
}

Sound Audio::Music(std::string_view name, float fade) {
  constexpr std::string_view kFolder = "music/";
  // "map-one" becomes "music/map-one", while a name that already has the folder stays as it is. An
  // empty name stays empty, so that RequireClip doesn't report it.
  const SoundClipPtr clip =
      RequireClip(name.empty() || name.starts_with(kFolder) ? Concat(name) : Concat(kFolder, name));
  // Returns before StopMusic, so an empty or unknown name leaves the current piece playing.
  if (!clip) return {};
  // Compares the clips' own names, so "map-one" and "music/map-one" are the same piece.
  if (const Voice* const playing = MusicVoice(); playing && playing->clip->name == clip->name)
    return Sound(playing->id);

  // Must come before mix.music is overwritten, because the old voice is found by that id.
  StopMusic(fade);
  // Only loops fade in. A jingle must be heard from its first note.
  Mixer& mix = Mixer::Get();
  mix.music = mix.Play(clip, {.loop = clip->loop, .fadeIn = clip->loop ? fade : 0});
  mix.musicName = name;
  return Sound(mix.music);
}

void Audio::StopMusic(float fade) {
  if (Voice* const voice = MusicVoice()) voice->Stop(fade);
}

// The stored name isn't cleared when a piece ends, so the voice decides whether it still counts.
std::string Audio::CurrentMusic() { return MusicVoice() ? Mixer::Get().musicName : std::string(); }

void Audio::SetVolume(Bus bus, float volume) { Mixer::Get().Level(bus).volume = Clamp01(volume); }

float Audio::Volume(Bus bus) { return Mixer::Get().Level(bus).volume; }

// Muting leaves the volume untouched, so the bus has its old level again afterwards.
void Audio::SetMuted(Bus bus, bool muted) { Mixer::Get().Level(bus).muted = muted; }

bool Audio::IsMuted(Bus bus) { return Mixer::Get().Level(bus).muted; }

void Audio::Duck(Owner owner, float decibels) {
  // An owner has at most one dip. If it asks for 6 decibels and then for 4, only the 4 remain. A
  // null owner adds none.
  Unduck(owner);
  if (owner) Mixer::Get().dips.push_back({OwnerUse(owner), decibels});
}

void Audio::Unduck(Owner owner) {
  std::erase_if(Mixer::Get().dips, [&](const Mixer::Dip& dip) { return dip.ownerUse.IsOf(owner); });
}

std::vector<Audio::Heard> Audio::Playing() {
  std::vector<Heard> playing;
  for (const Voice* const voice : Mixer::Get().Voices()) {
    if (!voice->paused) playing.push_back(Mixer::Get().Hear(*voice));
  }
  return playing;
}

std::vector<Audio::Heard> Audio::Played() {
  std::vector<Heard> played;
  for (const Mixer::Start& start : Mixer::Get().starts) {
    if (!start.isForgotten) played.push_back(start.heard);
  }
  return played;
}

int Audio::TimesPlayed(std::string_view name) {
  return int(std::ranges::count_if(Mixer::Get().starts, [&](const Mixer::Start& start) {
    return !start.isForgotten && start.clip->IsCalled(name);
  }));
}

void Audio::ForgetPlayed() {
  // The entries are only marked and stay in the list. Played and TimesPlayed skip the marked ones.
  for (Mixer::Start& start : Mixer::Get().starts) start.isForgotten = true;
}

std::shared_ptr<std::vector<float>> Audio::Record() { return Mixer::Get().Record(); }

void Audio::Update() { Mixer::Get().Update(); }
