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

// The play scene's controller: chooses and loads the level, holds the state, and answers the buttons.
class GamePlayManager final : public Component {
 public:
  static inline Ref<GamePlayManager> instance;
  static void Describe(Description<GamePlayManager>& type);
  static std::shared_ptr<const Sprite> GetSpriteData(Config::ITEM_TYPE itemType);

  void OnCreated() override;
  void OnStart() override;
  void OnUpdate() override;

  // The course of a level.
  void SetStartPlayingGame();
  void TouchPause();
  // From the pause, the booster offer or its reward; a level that has ended meanwhile stays so.
  void SetUnPause();
  void CloseShopSucces() { SetUnPause(); }
  void SetRewardPpopup_Finished() { SetUnPause(); }
  void SetAddScore();
  // As soon as it is certain: the phone may close the game before the popup comes.
  void CountWin();
  void SetGameWin();
  void SetGameLose();
  void SetRevive_Success();
  void SetNextGame();
  void SetReplayGame();
  // For developers: logs where the tray stands.
  void SetSlotBGPos() const;
  // From the pause.
  void OpenInfoPanel();
  void OpenShopPopup();
  void OpenRewardPopup(std::vector<ConfigItemShopData> rewards);

  // Boosters.
  void TouchUndo();
  void TouchExtractor();
  void TouchSuggest();
  void TouchShuffle();
  // Whether the slot was added.
  bool TouchAddOneSlot();
  void OpenFreeItemPopup(ITEMHELP_TYPE itemHelpType);
  void SetUpdate_CountItem();
  void SetExtractorSuccess();
  void SetSuggestSuccess();
  void SetAddOneSlotSuccess();

  // Tutorials and the hand.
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
  // A lesson that points at a booster's button.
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

  // Whether the booster can be used. If not, it has said why, or offered one for sale.
  bool IsBoosterReady(ITEMHELP_TYPE booster);
  void Spend(ITEMHELP_TYPE booster);

  void StartTutorial();
  BoosterTutorial TutorialOfLevel(int number) const;
  void ShowTut(int number);
  void HideTut(int number);
  void PointAt(const Button& button);
  void UpdateHand();
  void ShowIdleHint();

  // Plays `level` as the scene sets it.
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
  // The booster that was used last, and until when another tap on it counts as the second of a double tap.
  ITEMHELP_TYPE lastSpent = {};
  double doubleTapEndsAt = 0;
  float timeAutoSuggest_Shuffle = 0;
  bool isShowAutoSuggest_Shuffle = false;
  // Where the tray stands, and the room that is left for the board.
  Ref<Rect> slotBGTranform;
  Ref<Rect> boardRoom;
  Ref<Image> scenery;
  // Each is shown for a few levels, in turn.
  std::vector<std::shared_ptr<const Sprite>> backdrops;
};
