/*
 * Opens the scratch scene that belongs to a task, after the delay set for it. CheckForTemplate
 * takes the task in play and only shows its scene. Show takes a task's number and starts a routine
 * that also waits for the reveal, closes the scene and calls `seen`. Both use the first entry in
 * `TemplateDatas` with that number. The end of a cutscene hides all the templates.
 */
#include "game/meta/makeover/interactions/scratch/ScratchTemplateGenerator.h"

#include "engine/draw/Camera.h"
#include "engine/inject/Signals.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Canvas.h"
#include "game/core/helpers/RuntimeSortingChanger.h"
#include "game/core/services/DebugClass.h"
#include "game/meta/cutscenes/engine/CutsceneSignal.h"
#include "game/meta/makeover/interactions/scratch/DovraneMask.h"
#include "game/meta/quests/engine/ActiveQuestData.h"
#include "game/meta/quests/screens/TaskItem.h"

REGISTER(ScratchTemplateGenerator);

namespace {

constexpr float kLookSeconds = 2.2f;

// Without a task this is -1, so an entry with that TaskID would be found whenever no task is in
// play.
int TaskInPlay() { return TaskItem::OnGoingTask ? TaskItem::OnGoingTask->TaskId : -1; }

void ShowScratchTemplate(GameObject& scene) {
  scene.SetActive(true);
  DebugClass::DebugNormalMessage("Template Generated");
  if (Canvas* const canvas = scene.Get<Canvas>()) canvas->SetCamera(Camera::Main());
  scene.GetOrAdd<RuntimeSortingChanger>();
}

}  // namespace

void ScratchTemplateGenerator::TemplateGeneratorData::Describe(Description<TemplateGeneratorData>& type) {
  type.Field("TaskID", &TemplateGeneratorData::TaskID)
      .Field("Template", &TemplateGeneratorData::Template)
      .Field("TriggerDelay", &TemplateGeneratorData::TriggerDelay);
}

void ScratchTemplateGenerator::Describe(Description<ScratchTemplateGenerator>& type) {
  type.Field("TemplateDatas", &ScratchTemplateGenerator::TemplateDatas)
      .Call("CheckForTemplate", &ScratchTemplateGenerator::CheckForTemplate)
      .Call("DebugCurrentTaskNumber", &ScratchTemplateGenerator::DebugCurrentTaskNumber);
}

void ScratchTemplateGenerator::OnCreated() {
  Instance = this;
  Signals& signals = Signals::Process();
  // Where the signal isn't declared, cutscenes leave the templates alone.
  if (signals.IsDeclared<CutsceneSignal>()) signals.Subscribe(this, &ScratchTemplateGenerator::OnCutscene);
}

void ScratchTemplateGenerator::CheckForTemplate() {
  DebugClass::DebugNormalMessage("CheckForTemplate");
  const auto found = std::ranges::find(TemplateDatas, TaskInPlay(), &TemplateGeneratorData::TaskID);
  if (found == TemplateDatas.end()) return;
  // Captures the scene itself, because `found` would dangle if the list changed during the delay.
  // The scene may be gone by then, so it is tested again.
  Tween::After(this, found->TriggerDelay, [scene = found->Template] {
    if (scene) ShowScratchTemplate(*scene);
  });
}

void ScratchTemplateGenerator::Show(int taskId, Callback<> seen) {
  const auto found = std::ranges::find(TemplateDatas, taskId, &TemplateGeneratorData::TaskID);
  // With nothing to show, `seen` is called at once, so that a caller who waits for it can go on.
  if (found == TemplateDatas.end() || !found->Template) return seen();
  Run(ShowUntilSeen(found->Template, found->TriggerDelay, seen));
}

// The parameters are taken by value because the routine outlives the call in Show. References
// could dangle after the first wait.
Routine ScratchTemplateGenerator::ShowUntilSeen(Ref<GameObject> scene, float delay, Callback<> seen) {
  co_await Seconds(delay);
  ShowScratchTemplate(*scene);
  const Ref<Dovrane::DovraneMask> mask = scene->GetFirstBelow<Dovrane::DovraneMask>(true);
  // A scene without a mask counts as revealed, and goes straight on to the final look.
  co_await Until([&] { return !mask || mask->IsRevealed(); });
  if (Animator* const animator = scene ? scene->Get<Animator>() : nullptr) animator->Play("Seen");
  co_await Seconds(kLookSeconds);
  if (scene) scene->SetActive(false);
  // Called even if the scene has gone in the meantime, so the caller isn't left waiting.
  seen();
}

void ScratchTemplateGenerator::DebugCurrentTaskNumber() const { DebugClass::DebugNormalMessage(TaskInPlay()); }

void ScratchTemplateGenerator::OnCutscene(const CutsceneSignal& signal) {
  // The start of a cutscene changes nothing. Only its end hides the scenes.
  if (signal.IsStarted) return;
  for (const TemplateGeneratorData& data : TemplateDatas) {
    if (data.Template) data.Template->SetActive(false);
  }
}
