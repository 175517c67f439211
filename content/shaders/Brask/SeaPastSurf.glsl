// The sea where it is too deep for surf, but not for light on the bottom.
#pragma blend alpha
#define AT_SHORE
#define PAST_SURF
#include "Brask/Sea.glsl"
