#pragma once

#include <optional>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "game/shell/widgets/SpriteList.h"
#include "game/startup/loading/LoadingHintManager.h"

class Image;
class LoadingTutorial;
class Text;

// The panel for tips in the loading scene. Before a level it shows a tip, and otherwise the logo.
class LoadingTutorialSelector final : public Component {
 public:
  static void Describe(Description<LoadingTutorialSelector>& type);

  // Call this before OnStart.
  void SetMode(bool toMatch3) { _toMatch3 = toMatch3; }

  void OnStart() override;

 private:
  LoadingTutorial* PictureOf(const LoadingHint& hint) const;
  void Show(const LoadingHint& hint);

  Ref<LoadingHintManager> _loadingHintManger;
  Ref<Image> Logo;
  // The frame around the tip's picture and text.
  Ref<GameObject> card;
  Ref<Text> TipText;
  std::vector<Ref<LoadingTutorial>> MergeTutorials;
  Ref<LoadingTutorial> ComboTutorial;
  Ref<LoadingTutorial> DoubleClickTutorial;
  Ref<LoadingTutorial> BoosterTutorial;
  std::vector<SpritePtr> DropSprites;
  // The index is the `Id` of the tip.
  std::vector<SpriteList> ReplaceSprites;
  Ref<LoadingTutorial> _selected;
  bool _toMatch3 = false;
  LoadingHintType currenttutorialSelected = LoadingHintType::None;
  std::optional<int> levelInfo;
  std::optional<LoadingHint> loadingHint;
  SpritePtr mansionlogo;
  SpritePtr backboard;
};
