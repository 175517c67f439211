// The nearest faces of a figure that is seen through buildings, as depth only: of two limbs, only the front one shall be mixed with the building.
#pragma blend add
#pragma depth write
#define SHAPE 0.
#include "Brask/Surface.glsl"
