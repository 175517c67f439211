// Anti-aliasing for an image that is composited over others.
#pragma blend over
#include "Engine/Edges.glsl"
