#pragma once

// The base of the classes that run the effects of one kind of power-up, such as BombConsumer.
struct I_PowerBoostConsumersType {
  virtual ~I_PowerBoostConsumersType() = default;
  // Forgets what is left of the last level.
  virtual void Clear() {}
};
