#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Component.h"
#include "game/minigames/tray/Config.h"

class Button;
class FreeItemPopup;
class Image;
class LosePopup2;
class PausePopup2;
class Rect;
class RewardPopup;
class ShopPopup2;
class StarGroup;
class Template;
class Text;
class WinPopup2;
struct Sprite;

// Controls the play scene of the tray game. Chooses and loads the level, keeps the game's state, and reacts to the
// buttons.
class GamePlayManager final : public Component {
 public:
  static inline Ref<GamePlayManager> instance;
  static void Describe(Description<GamePlayManager>& type);
  static std::shared_ptr<const Sprite> GetSpriteData(Config::ITEM_TYPE itemType);

  void OnCreated() override;
  void OnStart() override;
  void OnUpdate() override;

  // Called when all tiles have fallen onto the board. From now on, the player can tap them.
  void SetStartPlayingGame();
  void TouchPause();
  // Continues the level after the pause menu, the booster offer or the reward popup. Does nothing if the level has
  // ended in the meantime.
  void SetUnPause();
  void CloseShopSucces() { SetUnPause(); }
  void SetRewardPpopup_Finished() { SetUnPause(); }
  void SetAddScore();
  // Stores the win and pays the reward. Called as soon as the win is certain, because the phone may close the game
  // before the win popup opens.
  void CountWin();
  void SetGameWin();
  void SetGameLose();
  void SetRevive_Success();
  void SetNextGame();
  void SetReplayGame();
  // For developers: logs the position of the tray.
  void SetSlotBGPos() const;
  // Shows how to play. Called from the pause menu.
  void OpenInfoPanel();
  void OpenShopPopup();
  void OpenRewardPopup(std::vector<ConfigItemShopData> rewards);

  // These four are called when the player taps a booster.
  void TouchUndo();
  void TouchExtractor();
  void TouchSuggest();
  void TouchShuffle();
  // Returns true if the eighth slot was added.
  bool TouchAddOneSlot();
  void OpenFreeItemPopup(ITEMHELP_TYPE itemHelpType);
  void SetUpdate_CountItem();
  void SetExtractorSuccess();
  void SetSuggestSuccess();
  void SetAddOneSlotSuccess();

  // The functions from here on are for the tutorials of levels 1 to 4, and for the pointing hand.
  void ShowTut1();
  void ShowTut2() { ShowTut(2); }
  void ShowTut3() { ShowTut(3); }
  void ShowTut4() { ShowTut(4); }
  void HideTut1();
  void HideTut2() { HideTut(2); }
  void HideTut3() { HideTut(3); }
  void HideTut4() { HideTut(4); }
  void ShowTut2_HandGuild();
  void ShowTut3_HandGuild();
  void ShowTut4_HandGuild();
  void ShowTut_NextLevel(Vec3 pos);
  void ShowTut_TouchSpin();
  void HideTut_HandGuide();
  void ShowAutoSuggest_Shuffle();
  void ResetTimeAutoSuggest();

  int level = 1;
  bool isRevive = false;

 private:
  // A tutorial that points at a booster's button.
  struct BoosterTutorial {
    bool& isShown;
    GameObject& veil;
    Button& button;
    int usualSibling;
    void (GamePlayManager::*showHand)();
    void (*markDone)();
  };

  int ChooseLevel() const;
  bool LoadLevelGame();
  void PlaceLevel();
  void InitViews();
  void SetButtonsInteractable(bool isInteractable);
  void SetFinishedGame();
  void OnBackKey();

  // Returns true if the booster can be used now. Tells the player if it is still locked, and offers one for sale if
  // none is left.
  bool IsBoosterReady(ITEMHELP_TYPE booster);
  void Spend(ITEMHELP_TYPE booster);

  void StartTutorial();
  BoosterTutorial TutorialOfLevel(int number) const;
  void ShowTut(int number);
  void HideTut(int number);
  void PointAt(const Button& button);
  void UpdateHand();
  void ShowIdleHint();

  // If true, plays the `level` that is set in the scene.
  bool isTest = false;
  bool isPlayTest = false;
  bool isWinCounted = false;
  std::shared_ptr<const Template> levelTemplate;
  Ref<Button> btnPause, btnUndo, btnSuggest, btnShuffle, btnExtractor;
  Ref<Text> txtLevel;
  Ref<StarGroup> starGroup;
  Ref<GameObject> lockGroup;
  Ref<PausePopup2> pausePopup;
  Ref<WinPopup2> winPopup;
  Ref<LosePopup2> losePopup;
  Ref<FreeItemPopup> freeItemPopup;
  Ref<RewardPopup> rewardPopup;
  Ref<ShopPopup2> shopPopup;
  Ref<GameObject> tut1Obj, tut2Obj, tut3Obj, tut4Obj;
  Ref<GameObject> InfoPanel;
  Ref<GameObject> handGuild;
  // These two make the game ignore double taps. Until `doubleTapEndsAt`, another tap on the booster `lastSpent` has no
  // effect.
  ITEMHELP_TYPE lastSpent = {};
  double doubleTapEndsAt = 0;
  float timeAutoSuggest_Shuffle = 0;
  bool isShowAutoSuggest_Shuffle = false;
  // These two widgets mark the place of the tray on the screen, and the room for the board.
  Ref<Rect> slotBGTranform;
  Ref<Rect> boardRoom;
  Ref<Image> scenery;
  // The background pictures. Each is shown for ten levels, then the next one follows.
  std::vector<std::shared_ptr<const Sprite>> backdrops;
};
