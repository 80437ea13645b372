#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/core/items/ExchangeDataBase.h"

class Button;
class Dropdown;
class Image;
class InputField;

// One reward of a message from support: a kind and an amount. The dropdown's options stand for the kinds, in order.
class SupportMessageRewardItem final : public Component {
 public:
  static void Describe(Description<SupportMessageRewardItem>& type);

  void Init(std::vector<ExchangeDataBase> rewards, const ExchangeDataBase& initialValue);
  void SetReward(const ExchangeDataBase& exchangeData);
  // An amount that is no number reads as 0.
  ExchangeDataBase GetReward() const;
  bool IsValid() const { return GetReward().Value > 0; }
  void OnValueChanged(int value);

  void OnStart() override;

 private:
  Ref<Dropdown> RewardTypeDropdown;
  Ref<InputField> Value;
  Ref<::Image> Image;
  Ref<Button> CancelButton;
  std::vector<ExchangeDataBase> _rewards;
};
