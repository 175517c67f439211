// The ring of a weapon range behind whatever stands in front of it.
#include "Brask/Range.glsl"
#pragma depth test
