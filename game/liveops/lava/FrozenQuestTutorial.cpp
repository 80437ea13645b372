/*
 * Walks through a list of steps, one per tap. A step raises its objects above the shade, fades the
 * shade in and opens the text box. A tap reverses this, and the end of the fade starts the next
 * step. The fade therefore drives the sequence, and currentTutorialStepIndex may change only
 * between two steps.
 */
#include "game/liveops/lava/FrozenQuestTutorial.h"

#include "engine/audio/Audio.h"
#include "engine/draw/Sorting.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

REGISTER(FrozenQuestTutorial);

namespace {

constexpr float kShadeAlpha = 0.85f;
constexpr float kShadeSeconds = 0.25f;
constexpr float kHintBoxSeconds = 0.1f;
// The distance from the middle of the text box to the point of its arrow.
constexpr float kHintBoxReach = 320;

}  // namespace

void FrozenQuestTutorialDataMap::Describe(Description<FrozenQuestTutorialDataMap>& type) {
  using Self = FrozenQuestTutorialDataMap;
  type.Field("sceneObjectsToHighlight", &Self::sceneObjectsToHighlight)
      .Field("messageToShow", &Self::messageToShow)
      .Field("messagePosition", &Self::messagePosition)
      .Field("isLeft", &Self::isLeft);
}

void FrozenQuestTutorial::Describe(Description<FrozenQuestTutorial>& type) {
  using Self = FrozenQuestTutorial;
  type.Field("frozenQuestTutorialDataMaps", &Self::frozenQuestTutorialDataMaps)
      .Field("tutorialBGImage", &Self::tutorialBGImage)
      .Field("tutorialPanelStartSortOrder", &Self::tutorialPanelStartSortOrder)
      .Field("m_messageBox", &Self::m_messageBox)
      .Field("m_tutorialMessageBox", &Self::m_tutorialMessageBox)
      .Field("m_leftArrow", &Self::m_leftArrow)
      .Field("m_rightArrow", &Self::m_rightArrow)
      .Call("OnButtonClick_Continue", &Self::OnButtonClick_Continue);
}

void FrozenQuestTutorial::PlayTutorial(float delay) {
  // PlayNextStep increments before it reads, so -1 leads to step 0.
  currentTutorialStepIndex = -1;
  Tween::After(this, delay, [this] {
    Object().SetActive(true);
    PlayNextStep();
  });
}

void FrozenQuestTutorial::OnButtonClick_Continue() {
  // Covers both directions of the fade. A second tap during the fade-out would otherwise start
  // another one and skip a step.
  if (fade.IsRunning()) return;
  HideHintBox();
  fade = Tween::Fade(*tutorialBGImage, 0, kShadeSeconds).OnComplete(this, [this] {
    // Waits until the shade is invisible. Lowered any earlier, the objects would suddenly go dark
    // behind it.
    AddOrRemoveCanvases(frozenQuestTutorialDataMaps[currentTutorialStepIndex].sceneObjectsToHighlight, false);
    PlayNextStep();
  });
}

void FrozenQuestTutorial::PlayNextStep() {
  // With 3 steps the index runs through 0, 1 and 2, and the tap on the last one makes it 3 and
  // hides the tutorial. An empty list hides it at once.
  if (++currentTutorialStepIndex >= int(frozenQuestTutorialDataMaps.size())) return Object().SetActive(false);
  PlayCurrentStepIn();
}

void FrozenQuestTutorial::PlayCurrentStepIn() {
  const FrozenQuestTutorialDataMap& step = frozenQuestTutorialDataMaps[currentTutorialStepIndex];
  AddOrRemoveCanvases(step.sceneObjectsToHighlight, true);
  fade = Tween::Fade(*tutorialBGImage, kShadeAlpha, kShadeSeconds).From(0);
  ShowHintBox(step.messageToShow, step.messagePosition, step.isLeft);
}

void FrozenQuestTutorial::AddOrRemoveCanvases(const std::vector<Ref<GameObject>>& objects, bool isAdd) const {
  // Later objects in the list are drawn above earlier ones: a start of 100 gives 100, 101, 102.
  // When removing, the empty value gives each object its usual order back.
  int order = tutorialPanelStartSortOrder;
  for (const Ref<GameObject>& object : objects) {
    Sorting::Of(*object).SetOrder(isAdd ? std::optional(order++) : std::nullopt);
  }
}

void FrozenQuestTutorial::ShowHintBox(const std::string& message, Vec2 pos, bool isLeft) {
  m_tutorialMessageBox->SetTerm(message);
  m_leftArrow->SetActive(isLeft);
  m_rightArrow->SetActive(!isLeft);
  // Moves the box away from the target so that the arrow's point lands on it. For pos.x = 200 and
  // a left arrow, the middle is at 520, and the point 320 to the left of it is at 200.
  m_messageBox->SetLocalPosition({pos.x + (isLeft ? kHintBoxReach : -kHintBoxReach), pos.y, 0});
  m_messageBox->SetActive(true);
  Tween::Scale(m_messageBox, 1.f, kHintBoxSeconds).From(0).SetEase(Ease::InSine);
  Audio::Play("story/balloon-open");
}

void FrozenQuestTutorial::HideHintBox() {
  // Has to finish before the shade's fade-out does, here 0.1 s against 0.25 s. Otherwise this
  // callback would hide the box that the next step has just opened.
  Tween::Scale(m_messageBox, 0.f, kHintBoxSeconds).SetEase(Ease::OutSine).OnComplete(this, [this] {
    m_messageBox->SetActive(false);
  });
}
