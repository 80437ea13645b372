/*
 * Drives the drawer's animation and keeps its two switches in line with the audio settings. The
 * settings live in AudioManager; a click flips one there, then draws the switch from the value
 * read back.
 */
#include "game/startup/home/MainScreenSettingBtn.h"

#include "engine/motion/Animator.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/audio/SwitchButtonComponent.h"

REGISTER(MainScreenSettingBtn);

void MainScreenSettingBtn::Describe(Description<MainScreenSettingBtn>& type) {
  using Self = MainScreenSettingBtn;
  type.Base<Drawer>()
      .Field("animator", &Self::animator)
      .Field("MusicButtonComponent", &Self::MusicButtonComponent)
      .Field("SoundButtonComponent", &Self::SoundButtonComponent)
      .Call("SettingsButtonClick", &Self::SettingsButtonClick)
      .Call("MusicButtonClick", &Self::MusicButtonClick)
      .Call("SoundButtonClick", &Self::SoundButtonClick);
}

void MainScreenSettingBtn::Show(bool open) {
  animator->Play(open ? "Open" : "Close");
  isOpen = open;
  // The switches are set up on opening only, so they show the settings as they are at that moment.
  // Closing leaves them untouched.
  if (!open) return;
  MusicButtonComponent->Init(AudioManager::MusicOn());
  SoundButtonComponent->Init(AudioManager::SFXOn());
}

void MainScreenSettingBtn::MusicButtonClick() {
  AudioManager::Instance->SetMusicOn(!AudioManager::MusicOn());
  // Must follow the setter, or the switch would show the state from before the click.
  MusicButtonComponent->Init(AudioManager::MusicOn());
}

void MainScreenSettingBtn::SoundButtonClick() {
  AudioManager::Instance->SetSFXOn(!AudioManager::SFXOn());
  SoundButtonComponent->Init(AudioManager::SFXOn());
}
