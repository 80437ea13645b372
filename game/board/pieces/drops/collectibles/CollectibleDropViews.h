#pragma once

#include "game/board/pieces/drops/DropCandyItemView.h"

// The views of pieces that have only one look. Their templates contain the sprite, and `rotationRoot` turns all of it.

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
