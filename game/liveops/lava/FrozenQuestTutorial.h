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
  // A text key.
  std::string messageToShow;
  // The point at which the arrow of the text box points, relative to the middle of the screen.
  Vec2 messagePosition;
  // True if the arrow is on the left side of the text box.
  bool isLeft = false;
};

// Explains the board to a player who has just joined. Each step darkens the screen and lifts some parts of the board
// above the shade.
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
  // The fading of the shade. Taps are ignored while it runs.
  Tween fade;
};
