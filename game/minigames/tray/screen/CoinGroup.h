/*
 * Declares the label that rewrites and bounces itself when the stored coins change.
 */
#pragma once

#include "engine/objects/Component.h"

class Text;

// The play screen's coin counter.
class CoinGroup final : public Component {
 public:
  static void Describe(Description<CoinGroup>& type);

  void ShowCoin();

  void OnStart() override;

 private:
  Ref<Text> txtCoin;
};
