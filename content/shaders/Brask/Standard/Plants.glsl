// The plants of an island, which shrink out of the way of vehicles and vessels.
#pragma tag BraskShadowCaster
#pragma each _Color _GlowColor _GlowPulseAmount _HitInner _HitOutter _HitFade _VertColor
#define YIELDING
#include "Brask/Surface.glsl"
