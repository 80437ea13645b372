/*
 * Enters each counter in BalanceMover's map when it starts, replacing an earlier one of its type.
 */
#include "game/shell/helpers/BalanceTerminal.h"

#include "game/shell/helpers/BalanceMover.h"

REGISTER(BalanceTerminal);

void BalanceTerminal::Describe(Description<BalanceTerminal>& type) { type.Field("Type", &BalanceTerminal::Type); }

void BalanceTerminal::OnStart() { BalanceMover::Terminals[Type] = this; }
