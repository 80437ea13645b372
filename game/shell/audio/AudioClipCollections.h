#pragma once

#include <string>
#include <vector>

#include "engine/audio/SoundClip.h"
#include "engine/files/Assets.h"
#include "engine/objects/Description.h"
#include "game/shell/audio/AudioEnums.h"
#include "game/shell/audio/AudioTags.h"

// These types hold the files of content/collections/audio/, which map names to sounds. If a file has a name twice, the
// first entry is used. The functions return null for an unknown name.

template <class Key>
struct AudioClipEntry {
  static void Describe(Description<AudioClipEntry>& type) {
    type.Field("clipID", &AudioClipEntry::clipID).Field("audioClip", &AudioClipEntry::audioClip);
  }

  Key clipID{};
  SoundClipPtr audioClip;
};

template <class Entry, class Key, class Wanted>
SoundClipPtr FindAudioClip(const std::vector<Entry>& entries, Key Entry::* key, const Wanted& wanted) {
  for (const Entry& entry : entries) {
    if (entry.*key == wanted) return entry.audioClip;
  }
  return nullptr;
}

template <class Key>
struct AudioClipCollection {
  static void Describe(Description<AudioClipCollection>& type) {
    type.Field("m_audioCollection", &AudioClipCollection::m_audioCollection);
  }

  SoundClipPtr GetAudioClip(const Key& clip) const {
    return FindAudioClip(m_audioCollection, &AudioClipEntry<Key>::clipID, clip);
  }

  std::vector<AudioClipEntry<Key>> m_audioCollection;
};

struct MusicThemeAudioClipCollection : AudioClipCollection<MusicThemeAudioClipEnum> {};
struct UIAudioClipCollection : AudioClipCollection<UIAudioClipEnum> {};
struct GameplayAudioClipCollection : AudioClipCollection<GameplayAudioClipEnum> {};

struct EnvironmentAudioClipCollection : AudioClipCollection<EnvironmentAudioClipEnum> {
  struct MapEntry {
    static void Describe(Description<MapEntry>& type);

    std::string audioName;
    AudioTags audioTag{};
    SoundClipPtr audioClip;
  };

  static void Describe(Description<EnvironmentAudioClipCollection>& type);

  SoundClipPtr GetAudioClipOfMapAudios(AudioTags clip) const;
  // Sets the `audioName` of each entry in m_audioCollectionForMap to the name of its tag.
  void AfterLoad();
  void RemoveMissingSounds();

  std::vector<MapEntry> m_audioCollectionForMap;
};

struct CharacterAudioClipCollection : AudioClipCollection<std::string> {
  static void Describe(Description<CharacterAudioClipCollection>& type);

  // If `random` is true, returns any sound of the list and ignores `clip`.
  SoundClipPtr GetAudioClip(std::string_view clip, bool random) const;

  AudioClipEntry<std::string> m_colorCollection;
};

struct CharcterAudioClip {
  static void Describe(Description<CharcterAudioClip>& type);

  std::string clipName;
  SoundClipPtr audioClip;
};

struct MakeoverCharacterSound {
  static void Describe(Description<MakeoverCharacterSound>& type);

  SoundClipPtr GetAudioClip(std::string_view clip) const;

  std::vector<CharcterAudioClip> m_audioCollection;
};

// Sounds that an area's bundle can contain. No bundle has any yet.
struct MapAudioClipSO {
  static void Describe(Description<MapAudioClipSO>& type);

  SoundClipPtr GetAudioClipOfMapAudios(AudioTags clip) const;
  int GetAreaIDOfThisCollection() const { return AreaID; }

  int AreaID = 1;
  std::vector<AudioClipEntry<AudioTags>> m_audioCollectionForMap;
};

using EnvironmentMusicClipCollection = AudioClipEntry<EnvironmentBackgroundMusic>;

struct EnvironmentBackgroundMusicClipCollection {
  static void Describe(Description<EnvironmentBackgroundMusicClipCollection>& type);

  SoundClipPtr GetAudioClip(EnvironmentBackgroundMusic clip) const;

  std::vector<EnvironmentMusicClipCollection> m_EnvironmentMusicClipCollection;
};
