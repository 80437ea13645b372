#include "game/meta/cutscenes/engine/IdleRemarks.h"

#include "engine/inject/Signals.h"
#include "engine/time/Clock.h"
#include "game/core/app/StartupSignals.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/level/progress/MyMatch3LevelResultTracker.h"
#include "game/meta/cutscenes/dialogue/RemarkBalloon.h"
#include "game/meta/cutscenes/engine/CutsceneData.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"
#include "game/shell/turns/Turns.h"

REGISTER(IdleRemarks);

void IdleRemarks::Describe(Description<IdleRemarks>& type) {
  type.Inject(&IdleRemarks::cutscenes).Inject(&IdleRemarks::results).Inject(&IdleRemarks::signals);
}

void IdleRemarks::OnCreated() {
  signals->Subscribe<MainSceneLoaderCompleteSignal>(this, [this] {
    if (SPrefs::HasKey(DBKeys::GameStartFirstTime) && results->HasResultOfThisSession()) Run(RemarkWhenIdle());
  });
}

void IdleRemarks::OnDestroyed() {
  if (results) results->ResultCommented = true;
}

Routine IdleRemarks::RemarkWhenIdle() {
  // If the screen is busy for longer than this, no remark is made. The player would not connect it with the level any
  // more.
  constexpr double kMaxSeconds = 5;
  const double homecoming = Clock::Unscaled();
  const Turn turn = Turns::Join(TurnOf::Remark);
  if (!co_await turn.Comes() || !cutscenes || Clock::Unscaled() > homecoming + kMaxSeconds) co_return;
  CutsceneData record{.name = "Match3Conclusion"};
  record.data.emplace_back().commandName = "MakeMatch3Conclusion";
  remark = cutscenes->CreateCutscene(record);
  remark->ExecutionMode = CutsceneExecutionMode::Idle;
  const Promise<> said = remark->Start();
  co_await Until([&] { return !said.IsPending() || turn.IsOver(); });
  RemarkBalloon::Instance->Dismiss();
}
