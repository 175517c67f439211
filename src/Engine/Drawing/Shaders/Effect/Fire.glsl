// A burst of fire of one piece: white within, then yellow, orange and a thin dark red rim, with tongues that lick upwards. Soon it tears open from
// within, and the tongues come loose, shrink and rise. Tinted fire is magic: its own colour takes the place of yellow and red.
#pragma blend over
#pragma cull off
uniform sampler2D _MainTex;
varying vec2 uv;
varying vec4 tint;
varying float age;              // from 0 to 1
varying float own;              // tells neighbours apart

#ifdef VERTEX
void main() {
    uv = vertexUv;
    tint = vertexColor;
    age = vertexUv2.x;
    own = vertexUv2.y;
    gl_Position = _ViewProjection * vec4(place(), 1);
}
#endif

#ifdef FRAGMENT
out vec4 color;

const vec2 FORMS = vec2(4, 1);

void main() {
    vec2 at = fract(uv * FORMS) * 2. - 1.;
    float torn = texture(_MainTex, (at * .4 + vec2(own * 7., own * 3. - age * .55)) / FORMS).b - .5;
    vec4 shape = texture(_MainTex, uv + vec2(torn * .05, -abs(torn) * .05) / FORMS);
    float open = smoothstep(.22, .62, age);
    float depth = mix(shape.r, shape.g, open) - .5 + torn * mix(.12, .3, open) - .16 * smoothstep(.5, 1., age);
    float cover = clamp(depth / max(fwidth(depth) * 1.4, .004) + .5, 0., 1.) * tint.a;

    float heat = depth * mix(1., 1.5, open) - age * .16 + .05;
    float magic = smoothstep(.2, .4, max(tint.r, max(tint.g, tint.b)) - min(tint.r, min(tint.g, tint.b)));
    vec3 fire = mix(vec3(.62, .13, .05), tint.rgb * .62, magic);
    fire = mix(fire, mix(vec3(.98, .42, .07), tint.rgb, magic), smoothstep(.02, .05, heat));
    fire = mix(fire, mix(vec3(1., .74, .18), mix(tint.rgb, vec3(1), .45), magic), smoothstep(.09, .13, heat));
    fire = mix(fire, vec3(1., .97, .78), smoothstep(.19, .25, heat));
    float halo = clamp(1. - length(at), 0., 1.) * (1. - age) * tint.a;
    color = vec4(fire * cover + mix(vec3(1., .42, .10), tint.rgb, magic) * (halo * .5 * (1. - cover)), cover);
}
#endif
