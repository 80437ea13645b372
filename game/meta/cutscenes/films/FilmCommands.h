#pragma once

#include "game/meta/cutscenes/engine/CutsceneCommand.h"

class Template;

// Plays the film "templateName", or the one that comes with the download of the area "AreaID".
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

// Starts the opening film's player, which must be there. Cutscene data cannot name it.
class VideoPlayerCommand final : public CutsceneCommand, public INotSkipableCommand {
 public:
  void ProcessCommandData() override { commandData.GetParam("VideoTemplateName"); }
  void Execute() override;
  void ExecuteInstant() override { Complete(); }
};
