#pragma once

#include <functional>
#include <string>

#include "engine/cloud/FieldValue.h"

// What was bought for money since this device and the cloud copy last agreed. A device that has never seen the copy
// takes the larger of two balances; this much comes on top.
namespace BoughtGoods {

// Counts by how much a delivery raises the balances that the copy holds. One within another counts once.
void CountWhile(const std::function<void()>& deliver);

int Amount(const std::string& key);
// The document has them now.
void SettleIn(const Fields& content);

}  // namespace BoughtGoods
