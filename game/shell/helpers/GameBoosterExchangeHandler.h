#pragma once

#include "engine/objects/Tracked.h"
#include "game/core/wallet/I_ExchangeController.h"

// Adds boosters to the player's balance or takes them away. Here the SubType of the exchange is a Match3BoosterType.
class GameBoosterExchangeHandler final : public Tracked, public I_ExchangeController {
 public:
  ExchangeTypeEnum Type() const override { return ExchangeTypeEnum::Booster; }
  bool IsReady() const override { return true; }
  bool OnProcessExchange(const ExchangeDataBase& exchange, int reasonId, int reasonItemId) override;
  bool OnRollbackExchange(const ExchangeDataBase& exchange, int reasonId, int reasonItemId) override;
  MyExchangeResult CheckExchangeValidity(const ExchangeDataBase& exchange, int reasonId, int reasonItemId) override;
};
