// Copies the finished frame without anti-aliasing, and tints what a building hides of a figure.
#define PLAIN
#include "Engine/Edges.glsl"
