#pragma once

#include "engine/objects/Component.h"

// Sits beside a StoreButton and tells analytics which product it sells. Field: grantsItself, true if the offer's own
// screen pays out what was bought.
class ProductButton final : public Component {
 public:
  static void Describe(Description<ProductButton>& type);

  void OnStart() override;

 private:
  bool grantsItself = false;
};
