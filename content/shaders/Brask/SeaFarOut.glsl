// The sea so far out that it looks the same everywhere, and neither shadows of the land nor the light of its fires reach it.
#pragma blend alpha
#define AT_SHORE
#define PAST_SURF
#define IN_THE_OPEN
#define FAR_OUT
#include "Brask/Sea.glsl"
