#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/core/items/ExchangeDataBase.h"

class Button;
class Dropdown;
class Image;
class InputField;

// A row in which one reward of a message from support is edited: its kind and its amount. The dropdown's options must
// be in the same order as the rewards that Init gets.
class SupportMessageRewardItem final : public Component {
 public:
  static void Describe(Description<SupportMessageRewardItem>& type);

  void Init(std::vector<ExchangeDataBase> rewards, const ExchangeDataBase& initialValue);
  void SetReward(const ExchangeDataBase& exchangeData);
  // The amount is 0 if the text isn't a number.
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
