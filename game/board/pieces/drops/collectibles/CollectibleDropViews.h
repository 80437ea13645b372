#pragma once

#include "game/board/pieces/drops/DropCandyItemView.h"

// Each of these has one look, which its template gives, and turns as a whole about its `rotationRoot`.

struct BlueCupDropView final : DropCandyItemView {
  static void Describe(Description<BlueCupDropView>& type) { type.Base<DropCandyItemView>(); }
};

struct PinkFruitDropView final : DropCandyItemView {
  static void Describe(Description<PinkFruitDropView>& type) { type.Base<DropCandyItemView>(); }
};

struct PenguineDropView final : DropCandyItemView {
  static void Describe(Description<PenguineDropView>& type) { type.Base<DropCandyItemView>(); }
};

struct LeafTeddyBearDropView final : DropCandyItemView {
  static void Describe(Description<LeafTeddyBearDropView>& type) { type.Base<DropCandyItemView>(); }
};
