#pragma once

#include "game/meta/cutscenes/engine/CutsceneCommand.h"

class GameConfigManager;
class MyCandyLevelMaster;
class MyMatch3LevelResultTracker;
class MyTipManager;
class SpeechManager;
enum class Match3LevelResultType;
enum class SpeechBubbleType;
struct SpeechBubble;

// Lets a character comment on how the last levels went, at most once after each level.
class MakeMatch3Conclusion final : public CutsceneCommand, public IIdleOnlyCommand {
 public:
  static void Describe(Description<MakeMatch3Conclusion>& type);

  void Execute() override;
  void ExecuteInstant() override { Execute(); }

 private:
  Match3LevelResultType Verdict() const;
  bool WantsToComment() const;
  const SpeechBubble* PickRemark(SpeechBubbleType type) const;
  void OnParallelActionEnd();

  Ref<MyMatch3LevelResultTracker> _match3ResultTracker;
  Ref<MyCandyLevelMaster> _levelMaster;
  Ref<GameConfigManager> _configManager;
  Ref<SpeechManager> _speechManager;
  // How many things must still end before this command completes: its own Execute, and the character's speech.
  int _parallelActionCount = 2;
};
