#pragma once

#include "engine/cloud/FieldValue.h"

// Calls `take(name, before, after)` for each field that differs. `before` or `after` is null if the field is missing on
// that side. Goes through all fields only once.
template <class F>
void ForEachChange(const Fields& before, const Fields& after, F take) {
  auto old = before.begin();
  auto now = after.begin();
  while (old != before.end() || now != after.end()) {
    const int order = old == before.end() ? 1 : now == after.end() ? -1 : old->first.compare(now->first);
    if (order < 0) {
      take(old->first, &old->second, nullptr);
    } else if (order > 0) {
      take(now->first, nullptr, &now->second);
    } else if (old->second.GetKind() != now->second.GetKind() || old->second != now->second) {
      take(now->first, &old->second, &now->second);
    }
    if (order <= 0) ++old;
    if (order >= 0) ++now;
  }
}
