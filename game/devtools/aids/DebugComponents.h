#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

class Cutscene;
class MyCheatManager;
class Text;

// The id of a dialogue, above its window. It is stored hidden, and only a cheat shows it.
class MansionChatDebugTitle final : public Component {
 public:
  static inline bool Active = false;
  static void Describe(Description<MansionChatDebugTitle>& type);

  void SetText(std::string_view text);
  void OnStart() override { ShowIfActive(); }

 private:
  void ShowIfActive();

  Ref<MyCheatManager> _cheatManager;
  Ref<::Text> Text;
};

// The commands of the running cutscene, for who looks for the one that it waits for.
class TestCheckForCommadStuck final : public Component {
 public:
  enum class CommandState { Idle = 0, Started = 1, Completed = 2, Inited = 3 };

  struct CutscenePending {
    int CommnadID = 0;
    std::string CommandName;
    std::vector<int> NeededCommandIDs;
    CommandState state = CommandState::Idle;
  };

  // The first that woke.
  static inline Ref<TestCheckForCommadStuck> Instance;

  void OnCreated() override;
  void FillData(std::vector<CutscenePending> completed, std::vector<CutscenePending> pending);

  std::vector<CutscenePending> Completed;
  std::vector<CutscenePending> Pending;

 private:
  void OnPolled(const Cutscene* cutscene);
};

// The last lines of the log, the newest first.
class LogView final : public Component {
 public:
  static void Describe(Description<LogView>& type);

  void OnEnabled() override { Run(Follow()); }

 private:
  Routine Follow();

  Ref<Text> lines;
};
