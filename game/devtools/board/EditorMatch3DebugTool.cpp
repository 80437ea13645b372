#include "game/devtools/board/EditorMatch3DebugTool.h"

#include "game/board/core/squares/MyBoardManager.h"
#include "game/devtools/cheats/MyCheatManager.h"
#include "game/level/debug/Match3CandyDebugManager.h"

REGISTER(EditorMatch3DebugTool);

void EditorMatch3DebugTool::Describe(Description<EditorMatch3DebugTool>& type) {
  using enum Match3DebugActionMod;
  using Tool = EditorMatch3DebugTool;
  type.Base<GamePopup>()
      .Inject(&Tool::cheats)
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
      .Call("ObstacleButtonClick", &Tool::On<Obstacle>)
      .Call("IceObstacleLayerButtonClick", &Tool::On<IceLayer>)
      .Call("CrossRopeButtonClick", &Tool::On<CrossRope>)
      .Call("WaterMelonButtonClick", &Tool::On<WaterMelon>)
      .Call("SunFlowerDoubleButtonClick", &Tool::On<SunFlowerDouble>)
      .Call("SunFlowerSingleButtonClick", &Tool::On<SunFlowerSingle>)
      .Call("PinkJellyButtonClick", &Tool::On<PinkJelly>)
      .Call("PinkFruitButtonClick", &Tool::On<PinkFruit>)
      .Call("HoneyBeeButtonClick", &Tool::On<HoneyBee>)
      .Call("CreamButtonClick", &Tool::On<WhiteCream>)
      .Call("CreamSpecialButtonClick", &Tool::On<YellowCream>)
      .Call("BreakableRopeLeftButtonClick", &Tool::On<BreakableRopeLeft>)
      .Call("BreakableRopeRightButtonClick", &Tool::On<BreakableRopeRight>)
      .Call("BreakableRopeBottomButtonClick", &Tool::On<BreakableRopeBottom>)
      .Call("BreakableRopeUpButtonClick", &Tool::On<BreakableRopeUp>)
      .Call("JamButtonClick", &Tool::On<JamCups>)
      .Call("BackCarpetButtonClick", &Tool::On<BackCarpet>)
      .Call("RibbonButtonClick", &Tool::On<Ribbon>)
      .Call("TshirtButtonClick", &Tool::On<Tshirt>)
      .Call("EraseButtonClick", &Tool::On<EraseAll>)
      .Call("EraseDropButtonClick", &Tool::On<EraseDrop>);
}

void EditorMatch3DebugTool::Choose(Match3DebugActionMod mode) {
  const Ref<Match3CandyDebugManager> panel = Match3CandyDebugManager::Instance;
  if (panel && cheats->CanCheat()) {
    MyBoardManager::Instance->ToggleHammerColliders(mode != Match3DebugActionMod::Swap);
    panel->Match3DebugActionMod = mode;
  }
  Close();
}
