#pragma once

#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Enum.h"
#include "engine/time/DateTime.h"
#include "game/core/records/KovrinNewspaperData.h"

NAMED_ENUM(NewspaperLayout, None, DailyDrift, RelaseNews, Support, CommunityNews, Letter);

struct SpritePath {
  static void Describe(Description<SpritePath>& type);

  std::string AtlasName;
  std::string BundleName;
  std::string SpriteName;
};

// A newspaper page or a letter as it is authored. Its texts are terms.
struct NewspaperData {
  static void Describe(Description<NewspaperData>& type);

  KovrinNewspaperData ToFluxNewspaperData() const;
  KovrinNewspaperMessage ToFluxNewspaperMessage() const { return KovrinNewspaperMessage(ToFluxNewspaperData()); }

  int Id = 0;
  NewspaperLayout Layout = NewspaperLayout::None;
  std::string Title;
  std::string Text;
  bool IsSubjectAvailable = false;
  std::string Subject;
  bool IsText2Available = false;
  std::string Text2;
  bool IsLetterWriter = false;
  std::string LetterWriter;
  // A newspaper's photograph. A letter that has one is a scrap: this is its back, and Text2 is written on it.
  std::string SpriteName;
  std::string EpisodeNo;
  int Order = 0;
  SpritePath Thumbnail;
  std::vector<ExchangeDataBase> Rewards;
};

struct NewspaperCollection {
  static void Describe(Description<NewspaperCollection>& type);

  std::vector<NewspaperData> Newspapers;
};

// One that has been delivered or shown.
struct Newspaper {
  KovrinNewspaperData ToFluxNewspaperData() const;

  NewspaperLayout Layout = NewspaperLayout::None;
  std::string Title;
  std::string Text;
  std::string SpriteName;
  std::string EpisodeNo;
  int Order = 0;
  std::string BundleName;
  std::string AtlasName;
  std::vector<ExchangeDataBase> Rewards;
  SpritePtr Sprite;
  DateTime CreationTime;
};

// The newspaper that announces a release.
struct VersionNewspaper {
  bool operator<(const VersionNewspaper& other) const { return BundleVersion < other.BundleVersion; }

  std::string Version;
  int BundleVersion = 0;
  int NewspaperId = 0;
};
