// A speaker who is only there as a transmission: one colour, with scan lines.
#pragma each _Color
#define INTERFERENCE
#include "Brask/Surface.glsl"
