#include "engine/draw/Cutout.h"

REGISTER(Cutout);
REGISTER(CutoutShape);

void Cutout::Describe(Description<Cutout>& type) { type.Field("inverse", &Cutout::inverse); }
