// The plants of an island, which sink out of the way of units.
#pragma tag BraskShadowCaster
#pragma each _Color _GlowColor _GlowPulseAmount _HitInner _HitOutter _HitFade _VertColor
#define YIELDING
#include "Brask/Surface.glsl"
