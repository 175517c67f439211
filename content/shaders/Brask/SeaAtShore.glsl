// The sea where there are no ponds.
#pragma blend alpha
#define AT_SHORE
#include "Brask/Sea.glsl"
