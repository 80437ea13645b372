#pragma once

#include <string>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Image;
class Text;

struct FrozenQuestTutorialDataMap {
  static void Describe(Description<FrozenQuestTutorialDataMap>& type);

  std::vector<Ref<GameObject>> sceneObjectsToHighlight;
  // A term.
  std::string messageToShow;
  // Where the box points, from the middle of the screen.
  Vec2 messagePosition;
  // The side of the box that has the arrow.
  bool isLeft = false;
};

// Explains the board after the matchmaking: a shade, with one thing after another lifted above it.
class FrozenQuestTutorial final : public Component {
 public:
  static void Describe(Description<FrozenQuestTutorial>& type);

  void PlayTutorial(float delay);

 private:
  void OnButtonClick_Continue();
  void PlayNextStep();
  void PlayCurrentStepIn();
  void AddOrRemoveCanvases(const std::vector<Ref<GameObject>>& objects, bool isAdd) const;
  void ShowHintBox(const std::string& message, Vec2 pos, bool isLeft);
  void HideHintBox();

  std::vector<FrozenQuestTutorialDataMap> frozenQuestTutorialDataMaps;
  Ref<Image> tutorialBGImage;
  int tutorialPanelStartSortOrder = 0;
  int currentTutorialStepIndex = -1;
  Ref<GameObject> m_messageBox;
  Ref<Text> m_tutorialMessageBox;
  Ref<GameObject> m_leftArrow;
  Ref<GameObject> m_rightArrow;
  // While the shade fades a tap does nothing.
  Tween fade;
};
