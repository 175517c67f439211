// Copies a texture unchanged.
#pragma depth off
#pragma cull off
#include "Engine/Plain.glsl"
