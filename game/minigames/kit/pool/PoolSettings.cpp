/*
 * Builds the settings of a pool, shares out the weights of its templates, and applies the
 * requested values to a copy that is handed out.
 */
#include "game/minigames/kit/pool/PoolSettings.h"

#include <algorithm>

#include "engine/objects/GameObject.h"

namespace tilematch {

PoolSettings::PoolSettings(std::string name, TemplatePtr poolTemplate, int size, bool willGrow, GameObject* container)
    : name(std::move(name)),
      singlePoolTemplate(std::move(poolTemplate)),
      size(size),
      autoSizeIncrement(willGrow),
      objectsContainer(container) {}

PoolSettings::PoolSettings(const TemplatePtr& poolTemplate, int size, bool willGrow, GameObject* container)
    : PoolSettings(poolTemplate ? poolTemplate->Name() : "", poolTemplate, size, willGrow, container) {}

PoolSettings::PoolSettings(std::string name, std::vector<MultiPoolTemplate> templates, int size, bool willGrow,
                           GameObject* container)
    : PoolSettings(std::move(name), TemplatePtr(), size, willGrow, container) {
  // The delegated constructor leaves the type at Single, so it is set here.
  SetType(PoolType::Multi).SetMultiTemplatesList(std::move(templates));
}

void PoolSettings::RecalculateWeights() {
  int left = 100;
  int sharers = 0;
  for (const MultiPoolTemplate& entry : multiPoolTemplatesList) {
    if (entry.isWeightLocked) left -= entry.weight;
    if (!entry.isWeightLocked) ++sharers;
  }
  for (MultiPoolTemplate& entry : multiPoolTemplatesList) {
    if (entry.isWeightLocked) continue;
    // Dividing by the number of sharers still to come spreads the remainder: 100 among three gives
    // 33, 33 and 34. If the locked weights exceed 100, the others get 0.
    entry.weight = std::max(left, 0) / sharers--;
    left -= entry.weight;
  }
}

void PooledObjectSettings::Apply(GameObject& copy) const {
  // The parent comes first because the local values are relative to it. Where a world value and
  // its local one are both set, the local one is applied later and wins.
  if (parrent) copy.SetParent(*parrent);
  if (position) copy.SetPosition(*position);
  if (localPosition) copy.SetLocalPosition(*localPosition);
  if (eulerRotation) copy.SetAngles(*eulerRotation);
  if (localEulerRotation) copy.SetLocalAngles(*localEulerRotation);
  if (rotation) copy.SetAngle(*rotation);
  if (localRotation) copy.SetLocalAngle(*localRotation);
  if (localScale) copy.SetLocalScale(*localScale);
  copy.SetActive(activate);
}

}  // namespace tilematch
