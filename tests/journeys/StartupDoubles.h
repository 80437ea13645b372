#pragma once

#include <string>
#include <vector>

#include "engine/cloud/FakeCloud.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/meta/cutscenes/CutsceneProvider.h"
#include "game/ports/AdsPort.h"
#include "game/ports/LevelPlayPort.h"
#include "tools/driver/Game.h"

// Plays the real films, but a cutscene only ends when the test calls `endCutscene`.
struct StoryDouble final : CutsceneProvider {
  StoryDouble() { StandIn(this); }
  void PlayCutsceneByName(std::string_view name, Callback<> done) override {
    cutscenes.emplace_back(name);
    endCutscene = std::move(done);
  }
  void ListenToCutscenes(Callback<bool> handler) override { onCutscene.Add(this, std::move(handler)); }

  std::vector<std::string> cutscenes;
  Callback<> endCutscene;
  Event<bool> onCutscene;
};

struct LevelDouble final : Tracked, LevelPlayPort {
  LevelDouble() { StandIn(this); }
  void LoadLevel(int levelNo) override { calls += "load " + std::to_string(levelNo) + ";"; }
  void PlayLevel() override { calls += "play;"; }
  void DisposeMatch3LevelData() override { calls += "dispose;"; }

  std::string calls;
};

// Replaces the ads of both providers. The test answers by calling `banner` and `close`.
struct AdsDouble final : Tracked, AdsPort {
  explicit AdsDouble(bool hasStartFlow) {
    StandIn(this);
    GlobalVariable::isStartingFlowAvalible = hasStartFlow;
    FakeCloud::Current().SetRemoteValue("starting_flow", hasStartFlow ? "true" : "false");
    GlobalVariable::StartBannerAdStatus = 1;
  }
  bool Exists(AdProvider provider) const override { return (provider == AdProvider::IronSource) == isSecond; }
  bool IsIronSourceCountry() const override { return isSecond; }
  bool WantsToShowAds() const override { return true; }
  bool CanShowBannerAd() const override { return true; }
  void ShowBannerAd(BannerAdPoss, AdSize, BannedAdPopupTypes, bool, Callback<bool> loaded) override { banner = loaded; }
  bool CanShowStartInterstitial(AdProvider) override { return isReady; }
  void ShowStartInterstitial(AdProvider, std::string_view, Callback<bool> closed, Callback<bool>) override {
    close = closed;
  }
  void OnLevelWin(int level, std::string_view kind) override {
    afterLevel += std::to_string(level) + " " + std::string(kind) + ";";
  }

  bool isSecond = false;
  bool isReady = false;
  Callback<bool> banner;
  Callback<bool> close;
  std::string afterLevel;
};
