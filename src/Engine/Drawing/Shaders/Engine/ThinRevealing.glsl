// The same with the thinnest contours.
#define REVEALING
#include "Engine/ThinContours.glsl"
