// Contours that also show the shapes of figures through the buildings that hide them.
#define SILHOUETTES
#include "Engine/Contours.glsl"
