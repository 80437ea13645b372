#pragma once

#include "engine/objects/Component.h"
#include "engine/time/DateTime.h"
#include "game/ports/EventPeriodsPort.h"

// Lets lower layers ask about the events' schedules and rounds (EventPeriodsPort). Also tells
// CheckEventActivateDeActivate when the main scene has been loaded.
class EventSchedules final : public Component, public EventPeriodsPort {
 public:
  bool CheckEvent_LastupdateTime(std::string_view eventKeyName, int64_t time) const override;
  bool IsOfOneRound(std::string_view eventKeyName, int64_t one, int64_t other) const override;
  int GetEventInterval(std::string_view eventKeyName) const override;
  void PayBeforeLeaving() override;
  std::map<std::string, std::string> Records(bool areCounting) const override;
  bool HasChanged(const std::string& event, const std::string& known) const override;
  bool Merge(const std::string& event, const std::string& theirs, const std::string& known) override;
  void NoteReached(const std::map<std::string, std::string>& records) override;
  void ForgetAllEvents() override;
  void ResetTeamEvents() override;

  void OnCreated() override;
  void OnStart() override;

 private:
  void BeginSceneLoad();

  DateTime dayOfLoad;
};
