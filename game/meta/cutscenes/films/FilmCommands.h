#pragma once

#include "game/meta/cutscenes/engine/CutsceneCommand.h"

class Template;

// Plays the film in the template that the parameter "templateName" names. If players download the area "AreaID", plays
// the film of that download instead.
class StoryVideoPlayCommand final : public CutsceneCommand, public INotSkipableCommand {
 public:
  void ProcessCommandData() override;
  void Execute() override;
  void ExecuteInstant() override { Execute(); }

 private:
  void Play(std::shared_ptr<const Template> film);

  std::string templateName;
  int areaId = 0;
};

// Plays the film of SequencialSpinePlay, which must already be in the scene. The class is not registered, so cutscene
// data can't name it.
class VideoPlayerCommand final : public CutsceneCommand, public INotSkipableCommand {
 public:
  void ProcessCommandData() override { commandData.GetParam("VideoTemplateName"); }
  void Execute() override;
  void ExecuteInstant() override { Complete(); }
};
