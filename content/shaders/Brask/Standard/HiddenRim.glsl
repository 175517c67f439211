// The outline of a hidden unit: several silhouettes, each drawn to another side, leave no gaps around any shape. As a transparent shader it is
// drawn after the fog.
#pragma blend alpha
#pragma depth write
#include "Brask/Standard/Outline.glsl"
#pragma cull off
