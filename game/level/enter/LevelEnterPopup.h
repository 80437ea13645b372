#pragma once

#include <array>
#include <memory>
#include <vector>

#include "game/core/items/UnlimitedTypeEnum.h"
#include "game/shell/popups/GamePopup.h"

class LevelEnterBoosterItem;
class MyCandyLevelMaster;
class Template;
class Text;
enum class Match3BoosterType;
struct Sprite;

// The popup before a level. Shows the goals, lets the player choose boosters, and starts the level. It spends no life
// and no booster; the board does.
class LevelEnterPopup final : public GamePopup {
 public:
  static void Describe(Description<LevelEnterPopup>& type);
  // Opens this popup for the player's next level. If there are no more levels, opens ComingSoonLevelPopup instead.
  static void OpenForNextLevel();

  // Pass true if the popup opens over a level that was lost or left. It then offers a retry, and closing it leads to
  // the main screen.
  void Init(bool match3Mode);
  void PreSelectBoosters(std::vector<Match3BoosterType> boosters);
  void OnChangeLevel() { InitLevel(); }

  void PlayButtonClicked();
  void RetryButtonClicked();
  void CloseButtonClicked() { Close(); }
  void RefreshViewsAfterBuy();
  void OnUnlimitedTypeFinished(UnlimitedTypeEnum type);
  void ShowLevelDownloadBundle();
  // For developers: gives the player an hour of an unlimited booster.
  void TestUnlimited();

  void OnPopupOpen() override { InitLevel(); }
  void OnClose() override;

 private:
  // Returns the three boosters, in the order in which the level gets them.
  std::array<LevelEnterBoosterItem*, 3> Toggles() const;
  void InitLevel();
  void ListenToBalances(bool listens);
  void InitBoosters();
  void ShowTitle();
  void ShowGoals();
  void ArrangeSurroundings();
  void ShowEventPanels();
  void PlayQuietMusic();
  void OfferLevelDownload();
  void StartLevel();
  void HandOverBoosters();

  Ref<MyCandyLevelMaster> _levelManager;
  Ref<GameObject> PlayButton;
  Ref<GameObject> RetryButton;
  Ref<Text> LevelText;
  Ref<Text> GoalCaptionText;
  Ref<Text> LevelText_Difficulty_Size;
  Ref<Text> LevelTextHard;
  Ref<Text> LevelTextSuperHard;
  Ref<GameObject> bonusLook;
  Ref<GameObject> solvedBy;
  Ref<GameObject> TargetPanel;
  std::shared_ptr<const Template> LevelTargetItemTemplate;
  Ref<LevelEnterBoosterItem> MultiColorBoosterItem;
  Ref<LevelEnterBoosterItem> bombRocketBoosterItem;
  Ref<LevelEnterBoosterItem> doublePropellerBoosterItem;
  Ref<GameObject> goalPart;
  // Shown instead of the goals once Booster Rush is unlocked.
  Ref<GameObject> boosterRush;
  Ref<GameObject> OtherGameLinks;
  Ref<GameObject> myEventSidePanelManager;
  Ref<GameObject> offerRopePanelObject;
  Ref<GameObject> downloadButton;
  Ref<Image> hostess;
  std::shared_ptr<const Sprite> hostessAfterLoss;

  int level = 0;
  bool match3Mode = false;
  bool playButtonClicked = false;
  bool holdsHud = false;
  std::vector<Match3BoosterType> _preSelectedboosterTypes;
};
