// Copies the finished frame without anti-aliasing.
#define PLAIN
#include "Engine/Edges.glsl"
