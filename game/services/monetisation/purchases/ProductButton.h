#pragma once

#include "engine/objects/Component.h"

// Beside a StoreButton: names its product for analytics. Field: grantsItself, for an offer whose screen pays out.
class ProductButton final : public Component {
 public:
  static void Describe(Description<ProductButton>& type);

  void OnStart() override;

 private:
  bool grantsItself = false;
};
