// Models that fade or are made of light.
#pragma blend alpha
#pragma depth write
#pragma each _Color _GlowColor _GlowPulseAmount _HitInner _HitOutter _HitFade _VertColor
#include "Brask/Surface.glsl"
