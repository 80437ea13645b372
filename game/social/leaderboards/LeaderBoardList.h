#pragma once

#include <optional>

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

class Image;
class List;
class Text;

class ILeaderBoardRecyclableComponent {
 public:
  virtual ~ILeaderBoardRecyclableComponent() = default;
  // Fills the list in advance, while it is hidden.
  virtual void OnInitalizeData() = 0;
  virtual List* GetRecyclableScrollRect() const = 0;
};

// Shows the place of a row: a medal for the first three, and a number for the others.
struct RankBlock {
  static void Describe(Description<RankBlock>& type);

  // `index` counts from 0. It is negative for a player or team below the end of the list, who gets "100+" as the place.
  void Show(int index);

  int rank = 0;
  Ref<Text> rankText;
  Ref<GameObject> rankParent;
  Ref<Image> highestRankBlock;
};

// The base class of the rankings of players and of teams. It has three parts: the list, the podium for the first three,
// which looks like a cake, and below the list a row for the player or the player's own team. That row is hidden while
// the same place can be seen above. The list is filled each time it is switched on.
class LeaderBoardList : public Component, public ILeaderBoardRecyclableComponent {
 public:
  // The maximum length of a list that shows live changes at once. In a longer list, rows change when they are next
  // filled, for example by scrolling.
  static constexpr int kMaxRowsReloaded = 14;

  static void Describe(Description<LeaderBoardList>& type);
  static std::string GetCurrentCountry();

  virtual int GetItemCount() const = 0;
  virtual void SetCell(GameObject& cell, int index) = 0;
  bool IsRewardAvaiable() const { return false; }

  // Switches the list on or off.
  void IsActive(bool isenable);
  virtual void InitData() = 0;
  virtual void OnActive(bool isInnerCall) = 0;
  virtual void OnDeActive(bool isInnerCall) = 0;
  // Returns true if a live change must be ignored, for example while the list is hidden.
  bool CheckConditions() const;

  void OnInitalizeData() override;
  List* GetRecyclableScrollRect() const override;
  void OnEnabled() override { IsActive(true); }
  void OnDisabled() override { IsActive(false); }
  void OnLateUpdate() override { ShowOwnRowIfNeeded(); }

  int _dataLength = 0;
  bool IsLocal = false;
  bool isActive = false;
  bool isInitilized = false;

 protected:
  virtual void RegisterEvents() = 0;
  virtual void UnregisterEvents() = 0;
  // Fills `cell` with the player or the player's team. Returns the place in the list, counted from 0, or -1 if it is
  // below the end of the list. Returns nullopt if there is nothing to show, for example for a player without a team.
  virtual std::optional<int> SetOwnCell(GameObject& cell) = 0;

  bool IsOfThisList(std::string_view country) const { return !IsLocal || country == GetCurrentCountry(); }
  static void MovePlayerToCurrentCountry();
  void Recount();
  void ShowFromStart();
  void ShowChange();

  Ref<List> _recyclableScrollRect;
  Ref<GameObject> NoRecordFoundText;

 private:
  void ShowPodiumAndOwnRow();
  // Hides the player's own row while the same place can be seen in the list or on the podium.
  void ShowOwnRowIfNeeded();
  bool IsInSight(int place) const;
  void DropOnPodium();
  // Without a network or a server the list is empty. Shows the reason, and fills the list once players and teams are
  // loaded.
  Routine WaitForPlayersAndTeams();
  virtual void LoadingOff() {}

  Running waiting;
  Running loading;

  // The places on the podium, beginning with the first.
  std::vector<Ref<GameObject>> podium;
  Ref<GameObject> ownRow;
  std::optional<int> ownPlace;
};
