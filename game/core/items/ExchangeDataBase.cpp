/*
 * Ties an exchange's fields to the short JSON keys "t", "st" and "v", and writes them as one
 * readable line, with the subtype as a bare number.
 */
#include "game/core/items/ExchangeDataBase.h"

#include "engine/objects/Description.h"
#include "engine/objects/Strings.h"

void ExchangeDataBase::Describe(Description<ExchangeDataBase>& type) {
  type.Field("t", &ExchangeDataBase::Type).Field("st", &ExchangeDataBase::SubType).Field("v", &ExchangeDataBase::Value);
}

std::string ExchangeDataBase::ExchangeToString() const {
  return Concat("Type : ", EnumName(Type), " / SubType : ", SubType, " / Value : ", Value);
}
