#pragma once

#include "game/shell/widgets/Drawer.h"

class Animator;
class MusicButtonComponent;
class SoundButtonComponent;

// The settings button of the main screen. It opens a drawer with the switches for music and sound.
class MainScreenSettingBtn final : public Drawer {
 public:
  static void Describe(Description<MainScreenSettingBtn>& type);

  void SettingsButtonClick() { Toggle(); }
  void MusicButtonClick();
  void SoundButtonClick();

  Ref<Animator> animator;
  Ref<::MusicButtonComponent> MusicButtonComponent;
  Ref<::SoundButtonComponent> SoundButtonComponent;
  bool isOpen = false;

 protected:
  void Show(bool open) override;
};
