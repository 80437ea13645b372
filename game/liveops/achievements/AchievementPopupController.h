#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/liveops/achievements/AchievementData.h"

class AchievementPopup;
class PopupManager;
struct RewardableItemCollection;

// Keeps the records of the achievements while the main scene stands, and opens and closes their list.
// Fields: achievementData, rewardSpriteDataSO, Tst_Achievement, Tst_Progress.
class AchievementPopupController final : public Component {
 public:
  static constexpr char AlreadyAchievedStringsKey[] = "AlreadyAchievedStringsKey";
  static constexpr char IsFirstTimeOpenAchievementPopup[] = "IsFirstTimeOpenAchievementPopup";

  static inline Ref<AchievementPopupController> instance;

  static void Describe(Description<AchievementPopupController>& type);
  static bool IsUnlocked();
  // The list has not opened by itself yet.
  static bool IsFirstTimeUnlocked();

  void Initlized();
  // Counts reach the records only here.
  void UpdateScoreData();
  void SaveData();
  void ClearData();
  // Marks the type's next tier as claimed, and begins to count anew. False when that tier is not reached.
  bool StoreClaim(AchievementType type);
  // What the stored records have reached, as notes of Payouts alone.
  static void NoteReached();
  bool IsAllAchieved() const;
  void ResetIfAllAchievementsFinished();

  bool HasClaimAvailable() const;
  // Whether a new tier has been reached. Tells the announcement what it is to show.
  bool HasNewAchievementAvailable();
  void CheckForAhivementComplete();

  // An empty entry for a type that the game no longer has.
  const AchievemtCellData& GetAchievemtCellData(AchievementType type) const;
  const AchievemtCellData& GetAchievemtCellData(int index) const {
    return achievementData->achievemtCellDatas.at(index);
  }
  std::string GetDescription(AchievementType type, int targetAmuont) const;
  static std::string GetMulti(std::string text) { return text; }
  // Good until the next refresh; none for a type without a record.
  AchivementProgressData* RecordOf(AchievementType type);

  // The tiers that the player has been told of, or has seen claimable.
  static bool HasAlreadyAdded(std::string_view header, int claimNo);
  void AddAchievedString(std::string_view headerstring, std::string_view ClaimNo, bool isTesting);
  void AddClaimNotificanString(std::string_view header, int claimNo);
  void SaveAllRemaingNotification();

  // An opening that somebody waits for never starts the achievements again.
  void OpenPopup(Callback<> OncloseAction = {});
  // As it opens by itself. The callback runs when it closes.
  void InitialPanelOpenCall(Callback<> closeCallback);
  void PanelCloseCallback();
  // However it was opened: buttons of the main screen show it by its name.
  void OnListOpened(AchievementPopup& list);
  void OnListHidden();
  void ClosePopup();
  void SetNotificantion();

  void OnCreated() override;
  void OnStart() override;

  AchievementProgressClass achievementProgressClass;
  std::shared_ptr<RewardableItemCollection> rewardSpriteDataSO;
  std::string lastAddedString;
  // Of the tier that is to be announced.
  std::string ClaimHeader;
  int ClaimAchievementIndex = 0;

 private:
  void NoteClaim(const AchivementProgressData& record, int tier, const std::string& start) const;
  void LoadRecords();
  void SetNewsFeed();
  void Tst_AddProgress();

  std::shared_ptr<AchievementData> achievementData;
  Ref<PopupManager> m_popupManager;
  Ref<AchievementPopup> achievementPopup;
  Callback<> panelCloseCall;
  static inline bool isAutoOpen = false;
  std::vector<std::string> ClaimNotificanList;
  // The records as they were last saved. A sign-in may put others into the store, which then hold.
  std::string knownText;
  bool _isInitialized = false;
  AchievementType Tst_Achievement{};
  int Tst_Progress = 0;
};
