#pragma once

// The runner of one kind of power-up.
struct I_PowerBoostConsumersType {
  virtual ~I_PowerBoostConsumersType() = default;
  // Between levels.
  virtual void Clear() {}
};
