#include "engine/cloud/AsOperator.h"

#include "engine/cloud/CloudServices.h"
#include "engine/cloud/DocumentClient.h"
#include "engine/device/System.h"

AsOperator::AsOperator() : player(CloudServices::Current().Client().GetUser()) {
  if (System::IsInEditor()) CloudServices::Current().Client().SetUser(std::nullopt);
}

AsOperator::~AsOperator() { CloudServices::Current().Client().SetUser(std::move(player)); }
