#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "game/hud/home/PromiseTimer.h"

class Button;
class GameConfigManager;
class GameLocalizedLabelUI;
class Group;
class LifeManager;
class LoadingManager;
class MyCandyLevelMaster;
class MyMockScoreManager;
class PointerArrow;
class PopupManager;
class Signals;
class Text;
class UI_TimeDifference;
class UnlimitedTypeManager;

// The HUD of the main screen: counters, buttons, the hand that shows new players where to tap, and the back key. Its
// template is home/hud.
class SceneButtonsUI final : public Component {
 public:
  static constexpr int leftSidePanelShowAfterLevel = 21;
  static constexpr int rightSidePanelShowAfterLevel = 1;
  static inline Ref<SceneButtonsUI> Instance;
  static inline bool IsSceneLoadedFirstTime = false;

  static void Describe(Description<SceneButtonsUI>& type);

  // Fades the HUD in when the session starts. Before that it is invisible.
  void Reveal();
  void RefreshLevel();
  void UpdateLifeView();
  // These two show a different amount than the player has, until ShowBalances is called or the balance changes.
  void TempSetStarTextAmount(int amount);
  void TempSetCoinTextAmount(int amount);
  void ShowBalances();
  void SetSideIcons();

  // SceneButtonsUIController calls these six when a lock on a part of the HUD changes. The first four do nothing,
  // because HudHideShowController moves those panels. SetActiveBottomArea only shows or hides the hand at the tasks
  // button.
  void SetActiveTopLeftArea(bool /*show*/) {}
  void SetActiveTopRightArea(bool /*show*/) {}
  void SetActiveLeftArea(bool /*show*/) {}
  void SetActiveRightArea(bool /*show*/) {}
  void SetActiveBottomArea(bool show);
  void SetInteractions(bool on);

  void ShowExitButton();
  void HideExitButton();
  // Whether the player is looking at an earlier room. The exit button ends the visit, and so does the story before it
  // goes on.
  bool IsVisiting() const;
  void EndVisit();
  // Keeps the button hidden, because the main screen has nothing to share.
  void ShowShareButton() { HideShareButton(); }
  void HideShareButton();
  bool IsBlackShadowImageVisible() const;

  void CheckPointerArrow();
  bool IsPointerArrowRequired(int minimumStars) const;
  PointerArrow* GetPointerArrowOfTaskButton() const;
  void ClickEffectOfTaskIcon();

  static bool IsDownloadsPending();
  static bool IsProgressAtDownloadMap();

  void PlayButtonClick();
  void SettingsButtonClick();
  void TipLevelButtonClicked();
  void ShowAllBundleDownloadPopup();
  void AutoOpenLevelPanel();
  // These two are for developers.
  void AchievementTest();
  void AchievementTestAnim();

  void OnCreated() override { Instance = this; }
  void OnStart() override;
  void OnUpdate() override;

  Ref<GameObject> BlackShadowImage;
  Ref<GameObject> DownloadButton;
  ::PromiseTimer PromiseTimer;

 private:
  void BindButtons();
  void BindPopup(Button& button, const char* popup);
  void Subscribe();
  void OpenIfNoPopup(std::string_view popup);
  void LifeButtonClick();
  void OpenUserPanel();
  void OpenLivesPopup();
  void ShowPlusSigns();
  void CountDown(int seconds);
  void OnBackKey();
  Routine OfferDownloadLater();
  Routine PlayWhenIconsHaveLanded();

  Ref<PopupManager> _popupManager;
  Ref<LifeManager> _lifeManager;
  Ref<LoadingManager> _loadingManager;
  Ref<MyMockScoreManager> _scoreManager;
  Ref<MyCandyLevelMaster> _levelManager;
  Ref<Signals> _signalBus;
  Ref<UnlimitedTypeManager> _unlimitedTypeManager;
  Ref<GameConfigManager> _configurationManager;

  Ref<Button> LifeButton;
  Ref<Button> CoinButton;
  Ref<Button> StarButton;
  Ref<Button> TasksButton;
  Ref<Button> PlayButton;
  Ref<Button> ExitButton;
  Ref<Button> ShareButton;
  Ref<Button> CheatButton;
  Ref<Text> Life;
  Ref<Text> Star;
  Ref<Text> Coin;
  Ref<Text> Level;
  Ref<GameObject> InfiniteImage;
  Ref<GameObject> LifePlusImage;
  Ref<GameObject> CoinPlusImage;
  Ref<UI_TimeDifference> Time;
  Ref<GameLocalizedLabelUI> TimeLabel;
  Ref<GameObject> RightAreaEventButtonHolder;
  Ref<GameObject> LeftAreaAnimator;
  Ref<Group> CanvasGroup;
  Ref<GameObject> randomLevelBadge;

  bool mainSceneReady = false;
  int _pointerShowAfter = 1;
  int _pointerShowUntil = 2;
  int _pointerShowAt = 2;
  Ref<PointerArrow> _arrow;
  Tween arrowStep;
};
