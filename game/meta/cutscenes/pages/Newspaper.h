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

// A newspaper page or a letter, as it is written in collections/Newspapers. Its texts are text keys.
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
  // For a newspaper: the photograph. A letter with a picture here is shown as a torn piece of paper. The picture is its
  // back, and `Text2` is what is written there.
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

// A page that was delivered to the player, or shown in a cutscene.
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

// The newspaper that announces a new version of the game.
struct VersionNewspaper {
  bool operator<(const VersionNewspaper& other) const { return BundleVersion < other.BundleVersion; }

  std::string Version;
  int BundleVersion = 0;
  int NewspaperId = 0;
};
