// Smoke, foam, marks on the ground.
#pragma blend alpha
#pragma cull off
#include "Engine/Plain.glsl"
