#pragma once

#include "engine/objects/Tracked.h"
#include "game/ports/MansionPort.h"

// What the lower areas see of the mansion, whose parts are built anew with every main scene.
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
