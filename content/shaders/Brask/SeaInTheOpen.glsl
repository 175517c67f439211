// The sea where it is too deep for surf and for light on the bottom.
#pragma blend alpha
#define AT_SHORE
#define PAST_SURF
#define IN_THE_OPEN
#include "Brask/Sea.glsl"
