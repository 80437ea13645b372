#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

class Cutscene;
class MyCheatManager;
class Text;

// Shows a dialogue's id above its window. It is hidden until the cheat MansionTestDialog sets `Active`.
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

// Lists the commands of the running cutscene. If a cutscene is stuck, a developer can see here which command it waits
// for.
class TestCheckForCommadStuck final : public Component {
 public:
  enum class CommandState { Idle = 0, Started = 1, Completed = 2, Inited = 3 };

  struct CutscenePending {
    int CommnadID = 0;
    std::string CommandName;
    std::vector<int> NeededCommandIDs;
    CommandState state = CommandState::Idle;
  };

  // The first instance that was created.
  static inline Ref<TestCheckForCommadStuck> Instance;

  void OnCreated() override;
  void FillData(std::vector<CutscenePending> completed, std::vector<CutscenePending> pending);

  std::vector<CutscenePending> Completed;
  std::vector<CutscenePending> Pending;

 private:
  void OnPolled(const Cutscene* cutscene);
};

// Shows the last lines of the log, the newest first.
class LogView final : public Component {
 public:
  static void Describe(Description<LogView>& type);

  void OnEnabled() override { Run(Follow()); }

 private:
  Routine Follow();

  Ref<Text> lines;
};
