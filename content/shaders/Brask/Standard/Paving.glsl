// The slabs around buildings. They are baked into the lit ground texture, so they cost nothing per frame.
#pragma tag Ground
#pragma draw replaced
#include "Brask/Standard/GroundLight.glsl"
