// Contours that also show figures through the buildings that hide them.
#define REVEALING
#include "Engine/Contours.glsl"
