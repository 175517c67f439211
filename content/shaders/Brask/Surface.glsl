// Models: buildings, people, plants. Alpha of a corner is the share of the sky it sees; uv holds its glow and how far the wind moves it.
#include "Brask/Light.glsl"
uniform vec4 _Color = vec4(1);
uniform vec4 _GlowColor = vec4(1);
uniform float _GlowPulseAmount = 0;
uniform vec4 _HitInner = vec4(0);
uniform vec4 _HitOutter = vec4(0);
uniform float _HitFade = 1;
uniform vec4 _VertColor = vec4(0);

varying vec3 ambient;
varying vec3 sunlit;
varying vec3 shadowPlace;
varying vec2 fogAndAlpha;

#ifdef VERTEX
void main() {
    vec3 world = place(), normal = placeDirection(vertexNormal);
    float sway = vertexUv.y, glow = vertexUv.x, open = vertexColor.a;
    if (sway > 0.) {
        world.x += sway * sin(_Time.x * 1.7 + world.x * .7 - world.z * .5) * .06;
        world.z -= sway * cos(_Time.x * 1.3 + world.x * .4) * .04;
    }

    vec4 own = each(0);
    vec3 color = vertexColor.rgb * own.rgb;
    color *= color;
    if (glow > .001) {
        ambient = color * glow * 3.2;
        sunlit = vec3(0);
    } else {
        ambient = color * ambientLight(world, normal, open);
        sunlit = color * sunLight(normal, open);
    }

    if (hasMore()) {
        if (glow > .001)
            ambient *= each(1).rgb * (1. + each(2).x * sin(_Time.x * 6.));
        float facing = max(dot(normal, normalize(_CameraPosition.xyz - world)), 0.);
        vec4 hit = mix(each(4), each(3), facing) * each(5).x;
        ambient += hit.rgb * hit.rgb + each(6).rgb * each(6).a;
    }

    shadowPlace = shadowPlaceOf(world, normal);
    gl_Position = _ViewProjection * vec4(world, 1);
    fogAndAlpha = vec2(fogAt(gl_Position.w), own.a);
}
#endif

#ifdef FRAGMENT
out vec4 color;

void main() {
    vec3 light = ambient + sunlit * shadow(shadowPlace);
    color = vec4(mix(tone(light), _FogColor.rgb, fogAndAlpha.x), fogAndAlpha.y);
}
#endif
