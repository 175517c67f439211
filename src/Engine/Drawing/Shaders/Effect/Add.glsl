// Additive light: glows, sparks, beams.
#pragma blend add
#pragma cull off
#include "Engine/Plain.glsl"
