#pragma once

#include <optional>
#include <string>

#include "engine/objects/Ref.h"

class I_ParameterProvider {
 public:
  virtual ~I_ParameterProvider() = default;
  // Returns nullopt if the provider doesn't know the name.
  virtual std::optional<std::string> GetParameterValue(std::string_view name) const = 0;
};

// Values for placeholders such as "{[PlayerName]}", which every text may contain. If several providers know a name, the
// value of the first one is used.
namespace TermParameters {

// A provider that is added twice is kept only once.
void Add(Ref<I_ParameterProvider> provider);
void Remove(const I_ParameterProvider* provider);
// Replaces the placeholders in the text. A placeholder with an unknown name stays as it is.
std::string Fill(std::string text);

}  // namespace TermParameters
