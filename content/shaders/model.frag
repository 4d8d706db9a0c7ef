#version 330
// What the surface looks like in the shadow, and what the sun adds.
in vec3 shaded;
in vec3 sunlit;
in vec3 shadowPlace;
// Of the line around the model: its width in sixteenths of 16 pixels, and its light.
in vec2 line;
#ifdef SHINES
in vec3 color;
in vec3 normal;
in vec3 halfway;
in vec2 share;
uniform vec4 sun;
#endif
#ifdef RIPPLES
in vec2 place;
uniform float time;
#endif
#ifdef FADES
flat in float opacity;
#endif
layout(location = 0) out vec4 result;
layout(location = 1) out vec4 around;

uniform sampler2D shadows;

void main()
{
#ifdef FADES
    // See-through models let every second pixel, or more, through.
    ivec2 cell = ivec2(gl_FragCoord.xy) & 3;
    int order[16] = int[16](0, 8, 2, 10, 12, 4, 14, 6, 3, 11, 1, 9, 15, 7, 13, 5);
    if (opacity < (float(order[cell.y * 4 + cell.x]) + 0.5) / 16.0) discard;
#endif
    // The part of the sun's light that gets here.
    float lit = smoothstep(LeastLight, 1.0, texture(shadows, shadowPlace.xy).r * exp2(shadowPlace.z));
    vec3 seen = shaded + sunlit * lit;
#ifdef SHINES
    float direct = share.x * (1.0 - sun.a + sun.a * lit);
    vec3 paint = color;
#ifdef RIPPLES
    // Only water shines as much: foam runs over it.
    if (share.y > 1.5)
    {
        vec4 way = place.xyyx * Waves + time * WaveSpeeds;
        float wave = sin(way.x + sin(way.y)) + sin(way.z + sin(way.w));
        vec3 foam = (FoamColor - paint) * smoothstep(LeastFoam, MostFoam, wave) * FoamCover;
        paint += foam;
        seen += foam * (sun.rgb * direct + FoamLight);
    }
#endif
    float spot = max(dot(normalize(normal), normalize(halfway)), 0.0);
    spot = pow(spot, mix(DullSpot, PolishedSpot, share.y)) * min(share.y, 1.0);
    seen += mix(vec3(1.0), paint * 2.0, step(LeastMetal, share.y)) * spot * direct * SpotLight;
#endif
    // A deep shade of the paint draws softer lines than black.
    around = vec4((shaded + sunlit) * line.y + LineInk, line.x);
    result = vec4(sqrt(max(seen, 0.0)), 1.0);
}
