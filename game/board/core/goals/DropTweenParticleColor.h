#pragma once

#include <vector>

#include "engine/math/Color.h"
#include "engine/objects/Component.h"
#include "game/board/core/kinds/DropItemType.h"

class Drawable;
enum class Match3TargetItemEnum;

// Sets the colour of a flying piece's sparks and trails to that of its kind. For a kind that isn't in the list, they
// keep their colours.
class DropTweenParticleColor final : public Component {
 public:
  struct Drop_ParticleColorCombo {
    static void Describe(Description<Drop_ParticleColorCombo>& description);

    Match3TargetItemEnum type{};
    DropItemType Droptype{};
    // The colours for `effects`, in the same order.
    std::vector<Color> colors;
  };

  static void Describe(Description<DropTweenParticleColor>& type);

  void SetParticleColor(Match3TargetItemEnum type);
  void SetParticleColor(DropItemType type);

 private:
  void Tint(std::vector<Drop_ParticleColorCombo>::const_iterator combo);

  std::vector<Ref<Drawable>> effects;
  std::vector<Drop_ParticleColorCombo> m_dropParticleColors;
};
