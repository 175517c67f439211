// What spells show beside a fight. Each pixel is nearly as deep as the ground that it hides, so whoever stands there is drawn before it.
#pragma variant figures
#pragma tag BraskShadowCaster
#pragma each _Color _GlowColor _GlowPulseAmount _HitInner _HitOutter _HitFade _VertColor
#define BACKDROP
#include "Brask/Surface.glsl"
