// Marks on the ground that show through whatever stands on them.
#pragma depth off
#include "Effect/Paint.glsl"
