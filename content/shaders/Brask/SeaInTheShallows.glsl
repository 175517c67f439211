// The sea where it is too deep for surf.
#pragma blend alpha
#define AT_SHORE
#define CALM
#include "Brask/Sea.glsl"
