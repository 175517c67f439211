// The dark contour of a figure. It has the values of the figure's own material, so that all contours share a draw call.
#pragma each _Color _GlowColor _GlowPulseAmount _HitInner _HitOutter _HitFade _VertColor
#define CULLED
#include "Brask/Standard/Outline.glsl"
#pragma cull back
