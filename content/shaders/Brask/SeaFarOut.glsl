// The sea so far out that it looks the same everywhere, and no shadow of the land reaches it.
#pragma blend alpha
#define AT_SHORE
#define PAST_SURF
#define IN_THE_OPEN
#define FAR_OUT
#include "Brask/Sea.glsl"
