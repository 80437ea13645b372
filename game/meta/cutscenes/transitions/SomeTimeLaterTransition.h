#pragma once

#include "engine/objects/Lock.h"
#include "game/meta/cutscenes/engine/CutsceneCommand.h"

// Shows that time passes. This takes two commands: one with the parameter "IsHideMode" closes an iris over the room and
// shows the caption "Text", and one without it opens the iris again. With "IsNight" the room is dark then.
class SomeTimeLaterTransition final : public CutsceneCommand, public ILastingCommand {
 public:
  void ProcessCommandData() override;
  void Execute() override;
  void ExecuteInstant() override;
  void Skip() override { ExecuteInstant(); }
  Part Changes() const override { return Part::Light; }
  bool BringsStageBack() const override { return !_isHideMode && !_isNight; }

 private:
  void SetDaylight();

  float _transitionDuration = 1.5f;
  float _textDuration = 2;
  bool _isHideMode = false;
  std::string _transitionText;
  bool _IsBigSizeText = false;
  bool _isNight = false;
  Lock show;
};
