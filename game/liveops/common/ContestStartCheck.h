#pragma once

#include "game/liveops/framework/starters/MyEventsInitializer.h"

class PopupManager;
class Text;

// The base of a contest's start check (beside an events/button). It lets the player in while the contest runs or a
// reward waits, and keeps the button on the main screen for that. ResourcePath is the badge with his
// place. Field: face.
class ContestStartCheck : public MyEventsInitializer {
 public:
  static void Describe(Description<ContestStartCheck>& type);

  void StartThisEvent() override;
  void UnlockedBtnClick() override;
  bool IsWorthEntering() const override { return HasPoints() || MyEventsInitializer::IsWorthEntering(); }
  // Brings the standings up to date, and the badge with them, if there is one.
  virtual void SetRankOnLevelScreen() {}
  // Brings the whole button up to date, and the gate of the points.
  void UpdateButton();

  void OnCreated() override;
  // The rivals have played on: who returns the next day must not read that he still leads.
  void OnPause(bool paused) override;

 protected:
  virtual void ShowMainPopup() = 0;
  // Points that he has in the round that runs, and that bring him a prize at its end.
  virtual bool HasPoints() const { return false; }

  bool IsRunning() const;
  void SayLocked() const;
  void SayFinished() const;
  // On the badge, which shows while the contest runs; without a text it is hidden.
  void ShowRank(std::string_view text);

  Ref<PopupManager> m_popupManager;

 private:
  Ref<GameObject> face;
  Ref<GameObject> rankBadge;
  Ref<Text> RankText;
};
