#pragma once

#include "game/core/items/ExchangeDataBase.h"
#include "game/core/records/SerializableData.h"

// A newspaper page or a letter, in the form in which it is stored and sent.
struct KovrinNewspaperData final : SavedRecord<KovrinNewspaperData> {
  static void Describe(Description<KovrinNewspaperData>& type);

  KovrinNewspaperData() = default;
  KovrinNewspaperData(std::string title, std::string text, std::string spriteName, int newspaperLayout,
                      std::string creationTime, std::vector<ExchangeDataBase> rewards)
      : Title(std::move(title)),
        Text(std::move(text)),
        SpriteName(std::move(spriteName)),
        NewspaperLayout(newspaperLayout),
        CreationTime(std::move(creationTime)),
        Rewards(std::move(rewards)) {}

  std::string Title;
  std::string Text;
  std::string SpriteName;
  int NewspaperLayout = 0;
  std::string CreationTime;
  std::vector<ExchangeDataBase> Rewards;
};

// The base class of messages that are sent.
struct KovrinMessageBase {};

struct KovrinNewspaperMessage : KovrinMessageBase {
  static void Describe(Description<KovrinNewspaperMessage>& type);

  KovrinNewspaperMessage() = default;
  explicit KovrinNewspaperMessage(KovrinNewspaperData data) : FluxNewspaperData(std::move(data)) {}

  KovrinNewspaperData FluxNewspaperData;
};
