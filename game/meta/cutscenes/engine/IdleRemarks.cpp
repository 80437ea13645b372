#include "game/meta/cutscenes/engine/IdleRemarks.h"

#include "engine/inject/Signals.h"
#include "game/core/app/StartupSignals.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/level/progress/MyMatch3LevelResultTracker.h"
#include "game/meta/cutscenes/dialogue/RemarkBalloon.h"
#include "game/meta/cutscenes/engine/CutsceneData.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(IdleRemarks);

void IdleRemarks::Describe(Description<IdleRemarks>& type) {
  type.Inject(&IdleRemarks::cutscenes)
      .Inject(&IdleRemarks::results)
      .Inject(&IdleRemarks::popups)
      .Inject(&IdleRemarks::signals);
}

void IdleRemarks::OnCreated() {
  signals->Subscribe<MainSceneLoaderCompleteSignal>(this, [this] {
    if (SPrefs::HasKey(DBKeys::GameStartFirstTime) && results->HasResultOfThisSession()) Run(RemarkWhenIdle());
  });
}

Routine IdleRemarks::RemarkWhenIdle() {
  constexpr float kSettleSeconds = 1.5f;
  co_await Seconds(kSettleSeconds);
  // Later it would no longer be about the level.
  if (!cutscenes || IsScreenTaken()) co_return;
  CutsceneData record{.name = "Match3Conclusion"};
  record.data.emplace_back().commandName = "MakeMatch3Conclusion";
  remark = cutscenes->CreateCutscene(record);
  remark->ExecutionMode = CutsceneExecutionMode::Idle;
  const Promise<> said = remark->Start();
  co_await Until([&] { return !said.IsPending() || IsScreenTaken(); });
  RemarkBalloon::Instance->Dismiss();
}

bool IdleRemarks::IsScreenTaken() const {
  return popups->IsAnyPopupOpen() || (cutscenes && cutscenes->IsAnyCutsceneRunning());
}
