/*
 * Describes the sound collections to the loader and looks up their clips. Most lookups go through
 * FindAudioClip, which compares one key field of each entry and stops at the first match.
 * Characters add two cases before that search: a random pick and a separate colour clip.
 */
#include "game/shell/audio/AudioClipCollections.h"

#include "engine/time/Random.h"

CHECK_CONTENT("collections/audio/ambience", EnvironmentBackgroundMusicClipCollection);

void EnvironmentAudioClipCollection::MapEntry::Describe(Description<MapEntry>& type) {
  type.Field("audioName", &MapEntry::audioName)
      .Field("audioTag", &MapEntry::audioTag)
      .Field("audioClip", &MapEntry::audioClip);
}

void EnvironmentAudioClipCollection::Describe(Description<EnvironmentAudioClipCollection>& type) {
  // Base adds the inherited list, so the file can fill both.
  type.Base<AudioClipCollection>().Field("m_audioCollectionForMap",
                                         &EnvironmentAudioClipCollection::m_audioCollectionForMap);
}

SoundClipPtr EnvironmentAudioClipCollection::GetAudioClipOfMapAudios(AudioTags clip) const {
  return FindAudioClip(m_audioCollectionForMap, &MapEntry::audioTag, clip);
}

void EnvironmentAudioClipCollection::AfterLoad() {
  // Replaces any name from the file. Lookups use the tag, so the name has no effect on them.
  for (MapEntry& entry : m_audioCollectionForMap) entry.audioName = EnumName(entry.audioTag);
}

void EnvironmentAudioClipCollection::RemoveMissingSounds() {
  // An entry without a clip would hide a later one with the same tag, because the search stops at
  // the first match. After this, the later entry is found.
  std::erase_if(m_audioCollectionForMap, [](const MapEntry& entry) { return !entry.audioClip; });
}

void CharacterAudioClipCollection::Describe(Description<CharacterAudioClipCollection>& type) {
  type.Base<AudioClipCollection>().Field("m_colorCollection", &CharacterAudioClipCollection::m_colorCollection);
}

SoundClipPtr CharacterAudioClipCollection::GetAudioClip(std::string_view clip, bool random) const {
  // Pick needs at least one element. The colour clip isn't in this list, so it is never picked at
  // random.
  if (random) return m_audioCollection.empty() ? nullptr : Random::Pick(m_audioCollection).audioClip;
  // Comes before the list, so an entry there with the same name isn't reached.
  if (clip == m_colorCollection.clipID) return m_colorCollection.audioClip;
  // The base function takes a std::string, and a string_view doesn't convert to one by itself. The
  // class name is needed because this overload hides the inherited one.
  return AudioClipCollection::GetAudioClip(std::string(clip));
}

void CharcterAudioClip::Describe(Description<CharcterAudioClip>& type) {
  type.Field("clipName", &CharcterAudioClip::clipName).Field("audioClip", &CharcterAudioClip::audioClip);
}

void MakeoverCharacterSound::Describe(Description<MakeoverCharacterSound>& type) {
  type.Field("m_audioCollection", &MakeoverCharacterSound::m_audioCollection);
}

SoundClipPtr MakeoverCharacterSound::GetAudioClip(std::string_view clip) const {
  // Compares each std::string with the string_view directly, so no copy is made.
  return FindAudioClip(m_audioCollection, &CharcterAudioClip::clipName, clip);
}

void MapAudioClipSO::Describe(Description<MapAudioClipSO>& type) {
  type.Field("AreaID", &MapAudioClipSO::AreaID)
      .Field("m_audioCollectionForMap", &MapAudioClipSO::m_audioCollectionForMap);
}

SoundClipPtr MapAudioClipSO::GetAudioClipOfMapAudios(AudioTags clip) const {
  return FindAudioClip(m_audioCollectionForMap, &AudioClipEntry<AudioTags>::clipID, clip);
}

void EnvironmentBackgroundMusicClipCollection::Describe(Description<EnvironmentBackgroundMusicClipCollection>& type) {
  type.Field("m_EnvironmentMusicClipCollection",
             &EnvironmentBackgroundMusicClipCollection::m_EnvironmentMusicClipCollection);
}

SoundClipPtr EnvironmentBackgroundMusicClipCollection::GetAudioClip(EnvironmentBackgroundMusic clip) const {
  // The searched type is a single entry despite its name; the member is the list.
  return FindAudioClip(m_EnvironmentMusicClipCollection, &EnvironmentMusicClipCollection::clipID, clip);
}
