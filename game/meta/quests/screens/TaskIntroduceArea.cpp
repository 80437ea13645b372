#include "game/meta/quests/screens/TaskIntroduceArea.h"

#include "engine/inject/Signals.h"
#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "game/core/app/StartupSignals.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/home/SceneButtonsUI.h"
#include "game/hud/rewards/screens/NextTaskHintBox.h"
#include "game/hud/widgets/PointerArrow.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"
#include "game/meta/quests/screens/TaskIntroduceItem.h"
#include "game/meta/quests/story/QuestTaskController.h"
#include "game/meta/quests/story/TaskIconProvider.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(TaskIntroduceArea);

void TaskIntroduceArea::Describe(Description<TaskIntroduceArea>& type) {
  using Self = TaskIntroduceArea;
  type.Inject(&Self::_signalBus)
      .Inject(&Self::popups)
      .InjectOptional(&Self::icons)
      .InjectOptional(&Self::story)
      .Field("TaskIntroduceItems", &Self::TaskIntroduceItems)
      .Field("animator", &Self::animator)
      .Field("hintBox", &Self::hintBox)
      .Field("ShowDelay", &Self::ShowDelay)
      .Call("OnOpen", &Self::OnOpen)
      .Call("OnOpeningFinish", &Self::OnOpeningFinish)
      .Call("OnAnimationFinish", &Self::OnAnimationFinish);
}

void TaskIntroduceArea::OnStart() {
  if (story) story->OnGameStateFree.Add(this, &TaskIntroduceArea::Run);
  _signalBus->Subscribe<MainSceneLoaderCompleteSignal>(this, [this] { _mainSceneReady = true; });
}

bool TaskIntroduceArea::IsScreenFree() const {
  return !popups->IsAnyPopupOpen() && !(CutsceneManager::Instance && CutsceneManager::Instance->IsAnyCutsceneRunning());
}

void TaskIntroduceArea::Run() {
  if (!Object().IsActiveHere() || _running || !_mainSceneReady || !IsScreenFree()) return;
  std::vector<ActiveQuestPtr> quests = story->GetActiveQuests(QuestStateTypeEnum::New);
  if (quests.empty()) return HintAtNextTask();
  Component::Run(Introduce(std::move(quests)));
}

Routine TaskIntroduceArea::Introduce(std::vector<ActiveQuestPtr> quests) {
  _running = true;
  co_await Seconds(ShowDelay);
  if (!IsScreenFree()) {
    _running = false;
    co_return;
  }
  for (size_t i = 0; i < TaskIntroduceItems.size(); ++i) {
    TaskIntroduceItems[i]->Object().SetActive(i < quests.size());
    if (i < quests.size()) TaskIntroduceItems[i]->Refresh(*quests[i]->questInfo(), *icons);
  }
  ShowHudArrow(false);
  animator->Play("Show");
}

void TaskIntroduceArea::HintAtNextTask() {
  for (const ActiveQuestPtr& quest : story->GetActiveQuests(QuestStateTypeEnum::Active)) {
    const ActiveTaskPtr task = QuestTaskController::GetActiveTask(*quest);
    if (!task || task->State != TaskStateEnum::InProgress) continue;
    if (task->TaskInfo->TaskPrice().Value > DataStoreManager::GetAmount(ScoreTypeEnum::Star)) continue;

    const auto fetchIcon = [this, quest](const NextTaskHintBox::IconReceiver& receiver) {
      icons->GetSprite(*quest->questInfo(), receiver);
    };
    _running = true;
    ShowHudArrow(false);
    return hintBox->Spawn<NextTaskHintBox>(&Object())->Initialize(
        NextTaskHintBox::HintedQuest{task->TaskInfo->Description, {this, fetchIcon}}, Object().Position(),
        {this, &TaskIntroduceArea::OnAnimationFinish});
  }
}

void TaskIntroduceArea::OnAnimationFinish() {
  ShowHudArrow(!popups->IsAnyPopupOpen());
  _running = false;
}

void TaskIntroduceArea::ShowHudArrow(bool show) {
  const SceneButtonsUI* const hud = SceneButtonsUI::Instance;
  if (PointerArrow* const arrow = hud ? hud->GetPointerArrowOfTaskButton() : nullptr) arrow->Object().SetActive(show);
}
