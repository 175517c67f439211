// One picture into another, as it is.
#pragma depth off
#pragma cull off
#include "Engine/Plain.glsl"
