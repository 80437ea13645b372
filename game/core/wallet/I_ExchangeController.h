/*
 * The interface for checking, paying out and rolling back an exchange. All three take the exchange
 * with the same two reason numbers.
 */
#pragma once

#include <string>

#include "game/core/items/ExchangeDataBase.h"

struct MyExchangeResult {
  // A result counts as invalid until a controller sets this.
  bool isValid = false;
  ExchangeDataBase ExchangeData;
  std::string resultReason;
};

// Pays out rewards of one ExchangeTypeEnum, and takes them back.
class I_ExchangeController {
 public:
  virtual ~I_ExchangeController() = default;

  virtual ExchangeTypeEnum Type() const = 0;
  virtual bool IsReady() const = 0;
  virtual bool OnProcessExchange(const ExchangeDataBase& exchange, int reasonId, int reasonItemId) = 0;
  virtual bool OnRollbackExchange(const ExchangeDataBase& exchange, int reasonId, int reasonItemId) = 0;
  virtual MyExchangeResult CheckExchangeValidity(const ExchangeDataBase& exchange, int reasonId, int reasonItemId) = 0;
};
