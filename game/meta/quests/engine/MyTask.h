#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/core/helpers/SpritePath_XML.h"
#include "game/core/items/ExchangeDataBase.h"

// The names are also those of the task classes and of the authored task types, the numbers their ids.
NAMED_ENUM(TaskTypesEnum, PayXStar = 1, PayXStarWaitYMinute = 2);

struct MyTaskParameter {
  static void Describe(::Description<MyTaskParameter>& type);

  std::string Key;
  std::string Value;
};

// One authored task of a quest.
struct MyTask {
  static void Describe(::Description<MyTask>& type);

  // Price, after the remote table of stars has had its say.
  const ExchangeDataBase& TaskPrice();
  void SetTaskPrice(const ExchangeDataBase& price) { Price = price; }
  bool HasGuidance() const;
  bool IsTimed() const { return Type == int(TaskTypesEnum::PayXStarWaitYMinute); }
  // Of the first parameter with that key.
  std::optional<std::string> Parameter(std::string_view key) const;
  int CompareTo(const MyTask* other) const;

  // Unique over all quests.
  int Id = 0;
  int Type = 0;
  ExchangeDataBase Price;
  // A term.
  std::string Description;
  std::string ExtraInfo;
  SpritePath_XML Thumbnail;
  SpritePath_XML EpisodeImage;
  std::vector<MyTaskParameter> TaskParameters;
  std::vector<ExchangeDataBase> Rewards;
  int Order = 0;
};
using MyTaskPtr = std::shared_ptr<MyTask>;
