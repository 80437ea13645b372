#pragma once

#include "engine/time/Routine.h"
#include "game/meta/cutscenes/engine/CutsceneCommand.h"

class BlackFadeImage;
class PopupManager;

// The commands that mark the passing of time.

// With "IsHideMode" the iris closes and shows "Text"; a second command without it opens the iris again.
class SomeTimeLaterTransition final : public CutsceneCommand {
 public:
  void ProcessCommandData() override;
  void Execute() override;
  void ExecuteInstant() override;
  void Skip() override { ExecuteInstant(); }

 private:
  float _transitionDuration = 1.5f;
  float _textDuration = 2;
  bool _isHideMode = false;
  std::string _transitionText;
  bool _IsBigSizeText = false;
};

// A new day: dark and light again, the iris, and the card.
class ShowCafe final : public CutsceneCommand {
 public:
  static void Describe(Description<ShowCafe>& type);

  void ProcessCommandData() override;
  void Execute() override { RunFor(this, PassTheNight()); }
  void ExecuteInstant() override { Execute(); }

 private:
  Routine PassTheNight();

  Ref<PopupManager> _popupManager;
  float _transitionDuration = 2;
};

class BlackFade final : public CutsceneCommand {
 public:
  static void Describe(Description<BlackFade>& type);

  void ProcessCommandData() override;
  void Execute() override;
  void ExecuteInstant() override { Execute(); }
  void ExecutePromo() override { Execute(); }
  void ExecuteMapPromo() override { Execute(); }
  void Skip() override;

 private:
  Ref<BlackFadeImage> blackImage;
  float BlackComeTime = 0;
  float BlackGoTime = 0;
  float IdleDuration = 0;
};

// With "IsShow" barking comes from the edge "Angle" until a second command ends it. Cutscene data cannot name it.
class DogBarking final : public CutsceneCommand {
 public:
  void ProcessCommandData() override;
  void Execute() override;
  void ExecuteInstant() override;
  void Skip() override { ExecuteInstant(); }

 private:
  bool _isShow = false;
  int _angleSide = 0;
};
