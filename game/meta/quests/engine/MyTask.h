#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/core/helpers/SpritePath_XML.h"
#include "game/core/items/ExchangeDataBase.h"

// Each name is that of a task class and of an entry in the collection "TaskTypes". The number is that entry's id.
NAMED_ENUM(TaskTypesEnum, PayXStar = 1, PayXStarWaitYMinute = 2);

struct MyTaskParameter {
  static void Describe(::Description<MyTaskParameter>& type);

  std::string Key;
  std::string Value;
};

// A quest's task as the content defines it.
struct MyTask {
  static void Describe(::Description<MyTask>& type);

  // Returns the price in stars. A price from the remote configuration replaces the one in the content; see
  // TaskStarHandler.
  const ExchangeDataBase& TaskPrice();
  void SetTaskPrice(const ExchangeDataBase& price) { Price = price; }
  bool HasGuidance() const;
  bool IsTimed() const { return Type == int(TaskTypesEnum::PayXStarWaitYMinute); }
  // Returns the value of the first parameter with this key, or nothing if there is none.
  std::optional<std::string> Parameter(std::string_view key) const;
  int CompareTo(const MyTask* other) const;

  // No two tasks have the same id, even in different quests.
  int Id = 0;
  int Type = 0;
  ExchangeDataBase Price;
  // A text key.
  std::string Description;
  std::string ExtraInfo;
  SpritePath_XML Thumbnail;
  SpritePath_XML EpisodeImage;
  std::vector<MyTaskParameter> TaskParameters;
  std::vector<ExchangeDataBase> Rewards;
  int Order = 0;
};
using MyTaskPtr = std::shared_ptr<MyTask>;
