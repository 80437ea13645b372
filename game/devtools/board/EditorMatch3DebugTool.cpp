/*
 * Turns a button press into a mode that Match3CandyDebugManager holds until the next tap on a
 * square uses it. Describe binds the fixed buttons to instances of On, and OnStart adds a button
 * for each suitable obstacle family. Both ways lead to Choose, which stores the mode if cheats are
 * allowed and then closes the popup. For an obstacle the kind is stored as well, since the mode
 * says only that some obstacle is wanted.
 */
#include "game/devtools/board/EditorMatch3DebugTool.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/obstacles/ObstacleFamilies.h"
#include "game/devtools/cheats/MyCheatManager.h"
#include "game/level/debug/Match3CandyDebugManager.h"

REGISTER(EditorMatch3DebugTool);

void EditorMatch3DebugTool::Describe(Description<EditorMatch3DebugTool>& type) {
  using enum Match3DebugActionMod;
  using Tool = EditorMatch3DebugTool;
  type.Base<GamePopup>()
      .Inject(&Tool::cheats)
      .Field("actions", &Tool::actions)
      .Field("obstacleButton", &Tool::obstacleButton)
      .Call("CloseButtonClick", &Tool::CloseButtonClick)
      .Call("SwapButtonClick", &Tool::On<Swap>)
      .Call("HammerButtonClick", &Tool::On<Mallet>)
      .Call("MultiColorBoosterHammerButtonClick", &Tool::On<MagicWand>)
      .Call("BombButtonClick", &Tool::On<Bomb>)
      .Call("RocketHButtonClick", &Tool::On<RocketH>)
      .Call("RocketVButtonClick", &Tool::On<RocketV>)
      .Call("PropellerButtonClick", &Tool::On<Propeller>)
      .Call("MultiColorBoosterButtonClick", &Tool::On<MultiColorBooster>)
      .Call("RandomDropButtonClick", &Tool::On<MultiColorBoosterDrop>)
      .Call("ObstacleButtonClick", &Tool::On<ObstacleItemType::SimpleBox4>)
      .Call("SunFlowerDoubleButtonClick", &Tool::On<ObstacleItemType::SunFlower1>)
      .Call("PinkFruitButtonClick", &Tool::On<PinkFruit>)
      .Call("BreakableRopeLeftButtonClick", &Tool::On<BreakableRopeLeft>)
      .Call("BreakableRopeRightButtonClick", &Tool::On<BreakableRopeRight>)
      .Call("BreakableRopeBottomButtonClick", &Tool::On<BreakableRopeBottom>)
      .Call("BreakableRopeUpButtonClick", &Tool::On<BreakableRopeUp>)
      .Call("BackCarpetButtonClick", &Tool::On<BackCarpet>)
      .Call("EraseButtonClick", &Tool::On<EraseAll>)
      .Call("EraseDropButtonClick", &Tool::On<EraseDrop>);
}

void EditorMatch3DebugTool::OnStart() {
  for (const ObstacleFamily& family : ObstacleFamilies::All()) {
    ObstacleItemType top{};
    // Keeps the last layer that has durability and is not a SecondLook. With durabilities 1, 2 and
    // 0, the second layer gives the button its type.
    for (const ObstacleLayer& layer : ObstacleFamilies::LayersOf(family)) {
      if (layer.durability > 0 && !(layer.traits & ObstacleFamilies::SecondLook)) top = layer.type;
    }
    if (family.look.empty() || top == ObstacleItemType::ItemBlockPlaceholderEnum) continue;
    GameObject& button = obstacleButton->Spawn(actions);
    button.SetName(EnumName(top));
    button.Find("label")->Get<Text>()->SetPlain(EnumName(top));
    // The type is captured by value, because it is a local of the loop and the click comes later.
    button.Get<Button>()->OnClick.Add(this, [this, top] { Choose(top); });
  }
}

void EditorMatch3DebugTool::Choose(ObstacleItemType obstacle) {
  // The kind is stored first, as the other overload closes the popup.
  if (const Ref<Match3CandyDebugManager> panel = Match3CandyDebugManager::Instance) panel->chosenObstacle = obstacle;
  Choose(Match3DebugActionMod::Obstacle);
}

void EditorMatch3DebugTool::Choose(Match3DebugActionMod mode) {
  const Ref<Match3CandyDebugManager> panel = Match3CandyDebugManager::Instance;
  if (panel && cheats->CanCheat()) {
    // The tiles must take touches in every mode except Swap, which leaves them to the pieces.
    MyBoardManager::Instance->ToggleHammerColliders(mode != Match3DebugActionMod::Swap);
    panel->Match3DebugActionMod = mode;
  }
  // Closes even if the mode was not stored.
  Close();
}
