#pragma once

#include "engine/objects/Description.h"
#include "engine/objects/Ref.h"
#include "engine/time/Promise.h"

class GameConfigManager;

// A cutscene command for idle moments: a character may remark on how the last levels went, once for each verdict.
class MakeMatch3Conclusion final : public Tracked {
 public:
  static void Describe(Description<MakeMatch3Conclusion>& type);

  // Resolved when the command is complete; at once when there is nothing to say.
  Promise<> Execute();
  Promise<> ExecuteInstant() { return Execute(); }

 private:
  bool WantsToComment() const;
  void OnParallelActionEnd();

  Ref<GameConfigManager> _configManager;
  // The command's own work, and the speech.
  int _parallelActionCount = 2;
  Promise<> completed;
};
