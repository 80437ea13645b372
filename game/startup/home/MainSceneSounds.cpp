/*
 * Plays a theme and sets a timer for its length that calls Play again, which keeps the music
 * going. In the main scene the themes come from `m_musicEnums` in turn, elsewhere it is one fixed
 * theme. The position is also kept in AudioManager, where the next component picks it up.
 */
#include "game/startup/home/MainSceneSounds.h"

#include "engine/objects/Scenes.h"
#include "engine/time/Random.h"
#include "game/core/app/SceneNames.h"
#include "game/core/services/DebugClass.h"
#include "game/shell/audio/AudioManager.h"

REGISTER(MainSceneSounds);

void MainSceneSounds::Describe(Description<MainSceneSounds>& type) {
  type.Field("m_musicIndex", &MainSceneSounds::m_musicIndex)
      .Field("m_randomizeIndex", &MainSceneSounds::m_randomizeIndex)
      .Field("m_musicEnums", &MainSceneSounds::m_musicEnums)
      .Call("Play", &MainSceneSounds::Play);
}

void MainSceneSounds::OnCreated() {
  // Each visit to the main scene goes on with the next theme.
  const AudioManager* const audio = AudioManager::Instance;
  const int played = audio ? audio->homeThemesPlayed : 0;
  if (played > 0)
    m_musicIndex = played;
  else if (m_randomizeIndex)
    m_musicIndex = Random::Range(0, int(m_musicEnums.size()));
  m_randomizeIndex = false;
}

void MainSceneSounds::Play() {
  const std::string& scene = Scenes::Active().Name();
  // The check for an empty list also protects the modulo below from a division by zero. With 3
  // themes, index 4 plays entry 1.
  const bool rotates = scene == SceneNames::kMain && !m_musicEnums.empty();
  const MusicThemeAudioClipEnum theme =
      rotates ? m_musicEnums[m_musicIndex % m_musicEnums.size()] : MusicThemeAudioClipEnum::MainScreenMusic;
  AudioManager::Instance->StartMusicSmoothly(theme, AudioManager::kUsualVolume, true);
  ++m_musicIndex;
  // Stored after the increment, so it names the theme to play next, not the current one.
  if (rotates) AudioManager::Instance->homeThemesPlayed = m_musicIndex;
  // Play can be called while a timer is still pending. Without this, both timers would go on and
  // cut themes short.
  next.Kill();
  if (const float length = AudioManager::Instance->ClipLength(theme); length > 0)
    next = Tween::After(this, length, &MainSceneSounds::Play);
  DebugClass::DebugNormalMessage("ActivateScene: ", scene);
}
