#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Event.h"

class GameObject;
class Group;
class Image;
class Text;
enum class Match3BoosterType;

// A panel beside the board that explains the tool which the player has selected.
class ShowBoosterDesc final : public Component {
 public:
  static inline Event<Match3BoosterType> ShowDescription;
  static inline Event<> HideDescription;

  static void Describe(Description<ShowBoosterDesc>& type);

  void ShowDescriptions(Match3BoosterType booster);
  void HideDescriptions() { FadeTo(false); }

  void OnEnabled() override;

 private:
  void FadeTo(bool shown);

  Ref<Image> fadeImage;
  Ref<Image> background;
  Ref<Group> canvasGroup;
  Ref<Image> boosterImage;
  Ref<Text> nameText;
  Ref<Text> descriptionText;
  std::vector<Ref<GameObject>> particles;
  Tween fade;
};
