// Anti-aliasing that also draws contours around figures.
#define CONTOURS
#include "Engine/Edges.glsl"
