// All opaque models.
#pragma tag BraskShadowCaster
#pragma each _Color _GlowColor _GlowPulseAmount _HitInner _HitOutter _HitFade _VertColor
#define GRAINED
#include "Brask/Surface.glsl"
