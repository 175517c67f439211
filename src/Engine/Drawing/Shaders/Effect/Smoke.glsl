// Smoke, dust and steam: painted billows in soft tones, lit by the sun. The opacity says how much is left: they get thinner from their edges inwards,
// along swirls that all puffs of a cloud share, and end as wisps. Warm smoke glows on the side that the sun doesn't reach.
#pragma blend alpha
#pragma cull off
uniform sampler2D _MainTex;
uniform vec4 _Time;
uniform vec4 _CameraForward;
varying vec2 uv;
varying vec4 tint;
varying vec2 swirl;
varying float single;            // a puff has softer edges than a column
varying float dusty;
varying float blur;              // of the borders between its tones

#ifdef VERTEX
void main() {
    uv = vertexUv;
    tint = vertexColor;
    single = min(vertexUv2.y, 1.);
    dusty = max(vertexUv2.y - 1., 0.);
    blur = .035 + .1 * single;
    vec3 at = place(), right = normalize(cross(vec3(0, 1, 0), _CameraForward.xyz)), up = cross(_CameraForward.xyz, right);
    float grain = vertexUv2.x;
    swirl = mat2(.1, .05, -.06, .09) * vec2(dot(at, right), dot(at, up) - _Time.x * (.5 + .5 * grain)) / grain;
    gl_Position = _ViewProjection * vec4(at, 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    float gone = 1. - tint.a, torn = texture(_MainTex, swirl).b - .5;
    vec2 form = texture(_MainTex, uv + vec2(torn, -torn) * vec2(.03, .04)).rg;
    float left = form.g + torn * (.4 + .2 * single + 1.1 * gone) * min(form.g * 4., 1.) - gone * .85;
    float cover = smoothstep(0., .12 + .4 * single + .55 * gone, left) * smoothstep(0., .5, tint.a);

    // Three tones, softly painted
    float light = form.r + torn * .12;
    float tone = mix(light, .5 * smoothstep(.41 - blur, .41 + blur, light) + .5 * smoothstep(.73 - blur, .73 + blur, light), .75);
    float warm = clamp((tint.r - tint.b - .06) * 3., 0., 1.) * (1. - dusty);
    vec3 shade = mix(mix(vec3(.60, .57, .68), vec3(.74, .66, .62), dusty), vec3(1.05, .62, .4), warm);
    vec3 lit = mix(mix(vec3(1.34, 1.28, 1.19), vec3(1.12, 1.04, .98), dusty), vec3(1.1, 1.08, .98), warm);
    color = vec4(tint.rgb * mix(shade, lit, tone), cover);
}
#endif
