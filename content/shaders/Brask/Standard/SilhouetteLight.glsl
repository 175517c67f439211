// The second half of Silhouette.glsl.
#define LIGHTEN
#include "Brask/Standard/Silhouette.glsl"
#pragma blend lighten
