#include "engine/audio/Audio.h"

#include "engine/audio/Mix.h"
#include "engine/math/Vec.h"
#include "engine/objects/Strings.h"

namespace {

Voice* MusicVoice() {
  Voice* const voice = Mix::Get().Find(Mix::Get().music);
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
  return Sound(Mix::Get().Play(clip, options));
}

bool Audio::Has(std::string_view name) { return Assets::Exists<SoundClip>(name); }

bool Audio::IsDue(const SoundClipPtr& clip) { return clip && Mix::Get().IsDue(*clip, kUsualGap); }

float Audio::Length(std::string_view name) {
  const SoundClipPtr clip = Assets::Load<SoundClip>(name);
  return clip ? clip->length : 0;
}

bool Audio::IsPlaying(std::string_view name) {
  return std::ranges::any_of(Mix::Get().Voices(),
                             [&](const Voice* voice) { return !voice->paused && voice->clip->IsCalled(name); });
}

void Audio::StopAll(std::string_view name, float fade) {
  for (Voice* const voice : Mix::Get().Voices()) {
    if (voice->clip->IsCalled(name)) voice->Stop(fade);
  }
}

void Audio::StopAll() {
  for (Voice* const voice : Mix::Get().Voices()) {
    if (!voice->clip->IsMusic()) voice->Stop(0);
  }
}

void Audio::Preload(std::string_view name) {
  for (const SoundClipPtr& clip : Assets::LoadAll<SoundClip>("")) {
    if (clip->IsCalled(name)) Mix::Get().Preload(*clip);
  }
}

Sound Audio::Music(std::string_view name, float fade) {
  constexpr std::string_view kFolder = "music/";
  const SoundClipPtr clip =
      RequireClip(name.empty() || name.starts_with(kFolder) ? Concat(name) : Concat(kFolder, name));
  if (!clip) return {};
  if (const Voice* const playing = MusicVoice(); playing && playing->clip->name == clip->name)
    return Sound(playing->id);

  StopMusic(fade);
  // A jingle begins with its first note.
  Mix& mix = Mix::Get();
  mix.music = mix.Play(clip, {.loop = clip->loop, .fadeIn = clip->loop ? fade : 0});
  mix.musicName = name;
  return Sound(mix.music);
}

void Audio::StopMusic(float fade) {
  if (Voice* const voice = MusicVoice()) voice->Stop(fade);
}

std::string Audio::CurrentMusic() { return MusicVoice() ? Mix::Get().musicName : std::string(); }

void Audio::SetVolume(Bus bus, float volume) { Mix::Get().Level(bus).volume = Clamp01(volume); }

float Audio::Volume(Bus bus) { return Mix::Get().Level(bus).volume; }

void Audio::SetMuted(Bus bus, bool muted) { Mix::Get().Level(bus).muted = muted; }

bool Audio::IsMuted(Bus bus) { return Mix::Get().Level(bus).muted; }

void Audio::Duck(Owner owner, float decibels) {
  Unduck(owner);
  if (owner) Mix::Get().dips.push_back({Tenure(owner), decibels});
}

void Audio::Unduck(Owner owner) {
  std::erase_if(Mix::Get().dips, [&](const Mix::Dip& dip) { return dip.tenure.IsOf(owner); });
}

std::vector<Audio::Heard> Audio::Playing() {
  std::vector<Heard> playing;
  for (const Voice* const voice : Mix::Get().Voices()) {
    if (!voice->paused) playing.push_back(Mix::Get().Hear(*voice));
  }
  return playing;
}

std::vector<Audio::Heard> Audio::Played() {
  std::vector<Heard> played;
  for (const Mix::Start& start : Mix::Get().starts) {
    if (!start.isForgotten) played.push_back(start.heard);
  }
  return played;
}

int Audio::TimesPlayed(std::string_view name) {
  return int(std::ranges::count_if(
      Mix::Get().starts, [&](const Mix::Start& start) { return !start.isForgotten && start.clip->IsCalled(name); }));
}

void Audio::ForgetPlayed() {
  for (Mix::Start& start : Mix::Get().starts) start.isForgotten = true;
}

std::shared_ptr<std::vector<float>> Audio::Record() { return Mix::Get().Record(); }

void Audio::Update() { Mix::Get().Update(); }
