#pragma once

#include "game/shell/widgets/BaseMainTab.h"

class EpisodesAvailableInGame;

// The tab that holds the episode list.
class MansionAssetTab final : public BaseMainTab {
 public:
  static void Describe(Description<MansionAssetTab>& type);

  Ref<EpisodesAvailableInGame> _EpisodesInGame;
};
