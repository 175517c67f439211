// Smoke, dust and steam, painted like fire: flat tones within a firm outline of billows. As a puff ages, it tears along swirls that all puffs of its
// cloud share, so that the whole cloud breaks into wisps. Its shaded and its sunlit side are drawn one after the other.
#pragma blend alpha
#pragma cull off
uniform sampler2D _MainTex;
uniform vec4 _Time;
uniform vec4 _CameraForward;
varying vec2 uv;
varying vec4 tint;
varying vec2 swirl;
varying vec2 kind;              // whether it is dust, and whether this is the sunlit side

#ifdef VERTEX
void main() {
    uv = vertexUv;
    tint = vertexColor;
    kind = vec2(mod(vertexUv2.y, 2.), step(2., vertexUv2.y));
    vec3 at = place(), right = normalize(cross(vec3(0, 1, 0), _CameraForward.xyz)), up = cross(_CameraForward.xyz, right);
    float grain = vertexUv2.x;
    swirl = mat2(.1, .07, -.06, .13) * vec2(dot(at, right), dot(at, up) - _Time.x * (.5 + .5 * grain)) / grain;
    gl_Position = _ViewProjection * vec4(at, 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    float gone = smoothstep(.05, 1., 1. - tint.a), torn = texture(_MainTex, swirl).b - .5;
    float depth = min(texture(_MainTex, uv + vec2(torn, -torn) * vec2(.02, .04)).r - .5, .22);
    depth += torn * (.26 + gone) - gone * (.75 * gone + .18 * kind.y);
    float cover = clamp(depth / max(fwidth(depth) * 1.6, .015) + .5, 0., 1.);
    vec3 shade = mix(vec3(.80, .77, .82), vec3(.80, .73, .69), kind.x), lit = mix(vec3(1.12, 1.08, 1.02), vec3(1.03, 1., .96), kind.x);
    // Dabs of a third tone
    lit *= .92 + .12 * smoothstep(.0, .03, torn);
    color = vec4(tint.rgb * mix(shade, lit, kind.y), cover);
}
#endif
