#pragma once

#include <memory>
#include <string>

#include "game/board/core/data/CandyLevelsAllInfo.h"

struct CandyLevelData;

// A level in the form in which a level server sends it.
struct Level {
  // Returns the level's entry for the catalogue. An unknown type becomes MainUser, an unknown difficulty EasyLevel.
  CandyLevelInfo GetLevelInfo() const {
    CandyLevelInfo info;
    info.levelNo = levelNo;
    info.canyLeveltype = ParseEnum<CandyLevelTypeEnum>(type).value_or(CandyLevelTypeEnum::MainUser);
    info.candyLevelDifficultyType =
        ParseEnum<CandyLevelDifficulty>(difficulty).value_or(CandyLevelDifficulty::EasyLevel);
    return info;
  }

  int id = 0;
  int levelNo = 0;
  int loadingHintId = 0;
  std::string owner{};
  std::string type{};
  std::string group{};
  int status = 0;
  std::string difficulty{};
  std::shared_ptr<CandyLevelData> data{};
};
