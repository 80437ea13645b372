#include "engine/cloud/Operator.h"

#include "engine/cloud/CloudServices.h"
#include "engine/device/System.h"

DocumentClient& AsOperator() {
  return CloudServices::Current().OtherClient(System::IsDevelopmentBuild() ? std::nullopt
                                                                           : std::optional<std::string>(""));
}
