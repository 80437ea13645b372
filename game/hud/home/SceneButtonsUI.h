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

// The main scene's HUD: counters, buttons, the arrow for new players and the back key. Its template is home/hud.
class SceneButtonsUI final : public Component {
 public:
  static constexpr int leftSidePanelShowAfterLevel = 21;
  static constexpr int rightSidePanelShowAfterLevel = 1;
  static inline Ref<SceneButtonsUI> Instance;
  static inline bool IsSceneLoadedFirstTime = false;

  static void Describe(Description<SceneButtonsUI>& type);

  // The buttons are invisible until the session starts.
  void Reveal();
  void RefreshLevel();
  void UpdateLifeView();
  // Until ShowBalances, or the next change of the wallet.
  void TempSetStarTextAmount(int amount);
  void TempSetCoinTextAmount(int amount);
  void ShowBalances();
  void SetSideIcons();

  // For the keyed locks. Panels are moved by the stack of requests, so four of these have nothing to do.
  void SetActiveTopLeftArea(bool /*show*/) {}
  void SetActiveTopRightArea(bool /*show*/) {}
  void SetActiveLeftArea(bool /*show*/) {}
  void SetActiveRightArea(bool /*show*/) {}
  void SetActiveBottomArea(bool show);
  void SetInteractions(bool on);

  void ShowExitButton();
  void HideExitButton();
  // An earlier room is shown, and the exit button leads back from it. The story takes the player back by itself.
  bool IsVisiting() const;
  void EndVisit();
  // Nothing is shared from the main screen.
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
  // For developers.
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
