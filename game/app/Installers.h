#pragma once

#include "engine/inject/Container.h"

// What exists when. Services start in the order of their lines and are disposed of in reverse, so a new one goes below
// those that it reads. An installer decides nothing.

// All that lives as long as the process, or until QuitHelper::RestartGame.
class ProjectInstaller final : public Installer {
 public:
  void Install(Container& container) override;
};

// The record store and what it stands on.
class DataInstaller final : public Installer {
 public:
  void Install(Container& container) override;
};

class KovrinMamInstaller : public Installer {
 public:
  void Install(Container& container) override;
};

// Configuration, timers, language and quests.
class KovrinGameInstaller final : public Installer {
 public:
  void Install(Container& container) override;
};

// Signing in and the cloud copy.
class FirebaseInstaller final : public Installer {
 public:
  void Install(Container& container) override;
};

// The records of the areas and of the things in them.
class MansionAreaInstaller final : public Installer {
 public:
  void Install(Container& container) override;
};

// The quests and the story's data; a part of the game's.
class QuestEngineInstaller final : public Installer {
 public:
  void Install(Container& container) override;
};

// The story's controller; a part of the main scene's.
class StoryQuestInstaller final : public Installer {
 public:
  void Install(Container& container) override;
};

// Events, play data and crash reports; before all that may report.
class AnalyticsInstaller final : public Installer {
 public:
  void Install(Container& container) override;
};

// Built anew with "MainScene", so after every level.
class MainSceneInstaller final : public Installer {
 public:
  void Install(Container& container) override;
};

// What lives in the rooms; a part of the main scene's.
class MansionMapInstaller final : public Installer {
 public:
  void Install(Container& container) override;
};

// The cutscene player and its commands; a part of the main scene's.
class CutsceneInstaller final : public Installer {
 public:
  void Install(Container& container) override;
};

// The dialogues; a part of the main scene's.
class MansionChatInstaller final : public Installer {
 public:
  void Install(Container& container) override;
};

class Match3_SceneInstaller final : public Installer {
 public:
  void Install(Container& container) override;
};

// For the level editor's scene, which has no services of its own.
class Match3Levels_EditorSceneInstaller final : public Installer {
 public:
  void Install(Container&) override {}
};
