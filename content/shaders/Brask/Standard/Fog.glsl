// Fog on the ground: low clouds that are shaded as one soft roll, around a thin middle, where one sees who is in it. The model's colour is 1 for
// clouds, and less for what is thin. It comes and goes by rising and sinking, because half clear clouds would show their edges through each other.
#pragma blend alpha
#pragma each _Color
#include "Brask/Light.glsl"
uniform vec4 _Color = vec4(1);

varying vec3 seen;
varying float cover;

// The ring along which the clouds of the model lie, and how high they reach
const float ring = .375, top = .07;

#ifdef VERTEX
void main() {
    float isCloud = step(.8, vertexColor.r), risen = smoothstep(0., .5, each(0).a), height = vertexPosition.y / top;
    vec2 core = normalize(vertexPosition.xz + vec2(.0001, 0)) * ring;
    vec3 roll = placeDirection(vertexPosition - vec3(core.x, -.03, core.y));
    vec3 normal = normalize(mix(vec3(0, 1, 0), roll * 3. + placeDirection(vertexNormal), isCloud));
    vec3 world = place() - placeDirection(vec3(0, 1, 0)) * (1. - risen) * isCloud;

    // They heave slowly, one after the other.
    world.y += sin(_Time.x * 1.3 + world.x * .9 + world.z * .7) * .1 * smoothstep(0., .5, height);
    float sun = max(dot(normal, _PrimaryLightDir.xyz), 0.);
    vec3 color = mix(vec3(.74, .80, .88), vec3(.95), smoothstep(-.2, .9, height)) * each(0).rgb;
    gl_Position = _ViewProjection * vec4(world, 1);
    seen = mix(tone(color * color * (ambientLight(world, normal, 1.) * .85 + sunColor() * (.12 + sun * .36))), _FogColor.rgb, fogAt(gl_Position.w));
    cover = mix(.3 * each(0).a, .94 * smoothstep(-.1, .45, height - 1.2 * (1. - risen)), isCloud);
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    color = vec4(seen, cover);
}
#endif
