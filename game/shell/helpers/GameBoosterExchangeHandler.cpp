/*
 * Books booster exchanges as changes to the stored amounts: a rollback passes the negated Value,
 * so undoing an exchange of 3 passes -3. Both report success without a condition.
 */
#include "game/shell/helpers/GameBoosterExchangeHandler.h"

#include "game/core/wallet/DataStoreManager.h"

bool GameBoosterExchangeHandler::OnProcessExchange(const ExchangeDataBase& exchange, int, int) {
  DataStoreManager::SetAmount(Match3BoosterType(exchange.SubType), exchange.Value);
  return true;
}

bool GameBoosterExchangeHandler::OnRollbackExchange(const ExchangeDataBase& exchange, int, int) {
  DataStoreManager::SetAmount(Match3BoosterType(exchange.SubType), -exchange.Value);
  return true;
}

// Accepts each exchange without looking at its contents or at the balance.
MyExchangeResult GameBoosterExchangeHandler::CheckExchangeValidity(const ExchangeDataBase&, int, int) {
  MyExchangeResult result;
  result.isValid = true;
  return result;
}
