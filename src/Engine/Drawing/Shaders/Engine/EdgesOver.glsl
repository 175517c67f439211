// Smooth edges for a picture that lies over others.
#pragma blend over
#include "Engine/Edges.glsl"
