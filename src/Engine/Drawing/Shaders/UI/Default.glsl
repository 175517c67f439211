#pragma blend alpha
#pragma depth off
#pragma cull off
#include "Engine/Plain.glsl"
