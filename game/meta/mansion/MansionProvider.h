#pragma once

#include "engine/objects/Tracked.h"
#include "game/ports/MansionPort.h"

// Lets lower layers use the mansion, through MansionPort. Its parts exist only in the main scene; elsewhere most
// functions do nothing, and return false or an empty value.
class MansionProvider final : public Tracked, public MansionPort {
 public:
  MansionProvider();

  bool CanUseRoom() const override;
  bool IsChoiceOpen() const override;
  bool IsTaskSkipRunning() const override;
  bool IsAreaDataReady() const override;
  bool IsItemDataReady() const override;
  void GenerateInitialEpisode() override;
  void ProcessTasks() override;
  void DisableInteraction(std::string_view key) override;
  void EnableInteraction(std::string_view key) override;
  void RefreshCutsceneCollection() override;
  bool IsAnyCutsceneRunning() const override;

  std::optional<int> ShownEpisode() const override;
  void RemoveFromViewSetter(int area) override;
  void OpenEpisodeRoom(int area) override;
  void OpenCurrentEpisode() override;
  bool CloseChoices() override;
  void ListenToSkinSelection(Callback<bool> handler) override;
};
