#pragma once

#include "engine/objects/Component.h"

class Animator;
class MusicButtonComponent;
class SoundButtonComponent;

// The gear of the main screen, which unfolds the switches for music and sound.
class MainScreenSettingBtn final : public Component {
 public:
  static void Describe(Description<MainScreenSettingBtn>& type);

  void SettingsButtonClick() { isOpen ? Close() : Open(); }
  void Open();
  void Close();
  void MusicButtonClick();
  void SoundButtonClick();

  Ref<Animator> animator;
  Ref<::MusicButtonComponent> MusicButtonComponent;
  Ref<::SoundButtonComponent> SoundButtonComponent;
  bool isOpen = false;
};
