// All opaque models. Figures have a variant of their own, without what only buildings need.
#pragma variant figures
#pragma tag BraskShadowCaster
#pragma each _Color _GlowColor _GlowPulseAmount _HitInner _HitOutter _HitFade _VertColor
#ifndef FIGURE
#define GRAINED
#endif
#include "Brask/Surface.glsl"
