#pragma once

#include <optional>
#include <string>

#include "engine/objects/Ref.h"

class I_ParameterProvider {
 public:
  virtual ~I_ParameterProvider() = default;
  // None for a name that it does not know.
  virtual std::optional<std::string> GetParameterValue(std::string_view name) const = 0;
};

// Values that any term may name as "{[PlayerName]}". The first provider that knows the name answers.
namespace TermParameters {

// Each is kept once.
void Add(Ref<I_ParameterProvider> provider);
void Remove(const I_ParameterProvider* provider);
// Unknown names stay as they are written.
std::string Fill(std::string text);

}  // namespace TermParameters
