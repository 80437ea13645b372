#pragma once

#include "engine/inject/Container.h"

// An installer tells the container which services exist. The services are created in the order in which they are bound,
// and disposed of in reverse. So bind a new service after those that it uses. Installers contain no game logic.

// Binds the services that live until the game ends or restarts (QuitHelper::RestartGame).
class ProjectInstaller final : public Installer {
 public:
  void Install(Container& container) override;
};

// Binds the saved records (DataManager) and their storage.
class DataInstaller final : public Installer {
 public:
  void Install(Container& container) override;
};

class KovrinMamInstaller : public Installer {
 public:
  void Install(Container& container) override;
};

// Binds the configuration, timers, language and quests.
class KovrinGameInstaller final : public Installer {
 public:
  void Install(Container& container) override;
};

// Binds the sign-in and the cloud save.
class FirebaseInstaller final : public Installer {
 public:
  void Install(Container& container) override;
};

// Binds the data of the areas, of the things in them and of their animals.
class MansionAreaInstaller final : public Installer {
 public:
  void Install(Container& container) override;
};

// Binds the quests and the story's data. KovrinGameInstaller uses it.
class QuestEngineInstaller final : public Installer {
 public:
  void Install(Container& container) override;
};

// Binds the quest controller of the main scene. MainSceneInstaller uses it.
class StoryQuestInstaller final : public Installer {
 public:
  void Install(Container& container) override;
};

// Binds the analytics and the crash reports. It comes first, so that all other services can report something.
class AnalyticsInstaller final : public Installer {
 public:
  void Install(Container& container) override;
};

// Binds the services of the main scene. They are created again whenever that scene loads, for example after a level.
class MainSceneInstaller final : public Installer {
 public:
  void Install(Container& container) override;
};

// Binds what reacts to touches in the rooms, and the animals. MainSceneInstaller uses it.
class MansionMapInstaller final : public Installer {
 public:
  void Install(Container& container) override;
};

// Binds the player of cutscenes. MainSceneInstaller uses it.
class CutsceneInstaller final : public Installer {
 public:
  void Install(Container& container) override;
};

// Binds the dialogues. MainSceneInstaller uses it.
class MansionChatInstaller final : public Installer {
 public:
  void Install(Container& container) override;
};

class Match3_SceneInstaller final : public Installer {
 public:
  void Install(Container& container) override;
};

// For the scene of the level editor, which needs no services of its own.
class Match3Levels_EditorSceneInstaller final : public Installer {
 public:
  void Install(Container&) override {}
};
