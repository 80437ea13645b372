/*
 * Declares a booster button with its press handlers, its selection flag and the number on display.
 * SetType or UpdateView must run before the button shows the stored amount of its booster.
 */
#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/shell/audio/AudioEnums.h"

class GameObject;
class Rect;
class Text;
enum class Match3BoosterType;

// A booster's button, which shows how many the player has. If there are none, a press opens the window that sells the
// booster.
class BoosterObject final : public Component {
 public:
  static void Describe(Description<BoosterObject>& type);

  void SetType(Match3BoosterType booster);
  void UpdateView();
  void OnEnabledButtonClick();
  void ToggleSelection();
  void OnSelectedButtonClick();
  void OnDisabledButtonClick() { ResetView(); }
  void ResetView();
  // Changes only the flag. The button looks selected after the next UpdateView, and the board
  // isn't told.
  void PreSelect() { isSelected = true; }
  bool IsSelected() const { return isSelected; }
  void SetTutorialMode(Callback<> callback);
  void RefreshAfterBuy();

 private:
  // Seconds between two steps of CountUp.
  static constexpr float kCountStep = 0.25f;

  bool IsTool() const;
  bool IsTaughtTool() const;
  void Select();
  void Purchase();
  void ShowCount(int count);
  Routine CountUp(int to);

  Ref<GameObject> enabledButton;
  Ref<GameObject> disabledButton;
  Ref<GameObject> selectedButton;
  Ref<Text> boosterCountText;
  Ref<GameObject> countObj;
  Ref<GameObject> plusObj;
  Ref<Rect> tutorialArrow;
  UIAudioClipEnum amountIncreaseSound = UIAudioClipEnum::BoosterHit;
  Match3BoosterType boosterType{};
  // The number last shown, not necessarily the number owned.
  int amount = 0;
  bool isSelected = false;
  bool tutorialModeSet = false;
  // Runs at the next press of the enabled button and is then dropped.
  Callback<> tutorialCompleteCallback;
};
