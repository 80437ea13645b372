#include "game/services/accounts/records/RecordShape.h"

#include "engine/cloud/Documents.h"
#include "engine/objects/Log.h"

void WarnOfWrongShape(std::string_view kind, const Document& document, const Fields& taken) {
  for (const auto& [key, value] : taken) {
    const FieldValue& stored = document[key];
    const bool isText = value.IsNull() || value.GetKind() == FieldValue::Kind::Text;
    // Null is all right: the server sends it instead of fields that only the owner may read.
    if (document.Has(key) &&
        (stored.IsNull() || (isText ? stored.AsText().has_value() : stored.AsText() == value.AsText())))
      continue;
    return Log::Warning("The record of ", kind, " ", document.Id(), " has a wrong shape, first at \"", key,
                        "\"; defaults stand in");
  }
}
