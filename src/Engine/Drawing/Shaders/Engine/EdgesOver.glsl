// Anti-aliasing for an image that is composited over others.
#pragma blend over
#define OVER
#include "Engine/Edges.glsl"
