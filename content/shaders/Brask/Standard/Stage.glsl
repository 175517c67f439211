// A stage of wood that one sees from nearby
#pragma each _Color _GlowColor _GlowPulseAmount _HitInner _HitOutter _HitFade _VertColor
#define GRAINED
#define NEARBY
#include "Brask/Surface.glsl"
