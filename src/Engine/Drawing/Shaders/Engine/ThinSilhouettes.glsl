// The same with the thinnest contours.
#define SILHOUETTES
#include "Engine/ThinContours.glsl"
