// The dark contour of a figure. It has the values of the figure's own material, so that all contours share a draw call.
#pragma each _Color _GlowColor _GlowPulseAmount _HitInner _HitOutter _HitFade _VertColor
#include "Brask/Standard/Outline.glsl"

// The other side is never seen.
#pragma cull back
