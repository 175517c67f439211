// Ruins of buildings and wrecks of vehicles. The colour tells what is left of their paint.
#pragma tag BraskShadowCaster
#pragma each _Color
#define BURNT
#include "Brask/Surface.glsl"
