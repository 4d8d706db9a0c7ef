#version 330
in vec3 place;
in vec3 normal;
in vec4 paint;
in vec3 surface;
in vec4 tint;
in vec4 flash;
in vec4 rim;
out vec4 result;

uniform sampler2D shadows;
uniform mat4 toShadow;
uniform vec3 eye;
uniform vec3 sunDirection;
uniform vec4 sun;
uniform vec3 sky;
uniform vec3 ground;
uniform float time;

// The part of the sun's light that gets here: 0 in full shadow.
float lit(vec3 at)
{
    vec3 seen = (toShadow * vec4(at, 1.0)).xyz * 0.5 + 0.5;
    if (seen.x < 0.0 || seen.y < 0.0 || seen.x > 1.0 || seen.y > 1.0 || seen.z > 1.0) return 1.0;
    vec2 depth = texture(shadows, seen.xy).rg;
    float behind = seen.z - depth.x;
    if (behind <= 0.0) return 1.0;
    float spread = max(depth.y - depth.x * depth.x, 0.000006);
    float likely = spread / (spread + behind * behind);
    return smoothstep(0.25, 1.0, likely);
}

void main()
{
    // See-through models let every second pixel, or more, through.
    if (tint.a < 0.99)
    {
        ivec2 cell = ivec2(gl_FragCoord.xy) & 3;
        int order[16] = int[16](0, 8, 2, 10, 12, 4, 14, 6, 3, 11, 1, 9, 15, 7, 13, 5);
        if (tint.a < (float(order[cell.y * 4 + cell.x]) + 0.5) / 16.0) discard;
    }
    vec3 n = normalize(normal);
    vec3 view = normalize(eye - place);
    vec3 color = paint.rgb * paint.rgb * tint.rgb;
    float open = paint.a;
    if (surface.z > 0.5)
    {
        vec2 at = place.xz * 1.3;
        float wave = sin(at.x * 2.1 + time * 0.9 + sin(at.y * 1.7 + time * 0.6)) + sin(at.y * 2.9 - time * 0.8 + sin(at.x * 1.3));
        color = mix(color, vec3(0.75, 0.95, 1.0), smoothstep(1.15, 1.5, wave) * 0.55);
    }
    float toSun = -dot(n, sunDirection);
    // Light creeps a little around edges, as on soft toys.
    float direct = clamp(toSun * 0.85 + 0.15, 0.0, 1.0) * mix(1.0, lit(place + n * 0.03), sun.a);
    vec3 around = mix(ground, sky, n.y * 0.5 + 0.5);
    vec3 light = sun.rgb * direct + around * (0.35 + 0.65 * open) * open;
    vec3 seen = color * light;
    // Where little light gets in, colours grow warm and deep instead of grey.
    seen += color * color * (1.0 - open) * 0.25;
    float shine = surface.x;
    vec3 half_ = normalize(view - sunDirection);
    float spot = pow(max(dot(n, half_), 0.0), mix(12.0, 60.0, shine)) * shine;
    seen += mix(vec3(1.0), color * 2.0, step(0.9, shine)) * spot * direct * 0.9;
    float edge = pow(1.0 - max(dot(n, view), 0.0), 3.0);
    seen += around * edge * 0.22 * open * (0.4 + 0.6 * max(n.y, 0.0));
    seen = mix(seen, color * 1.35, surface.y);
    seen += rim.rgb * rim.a * pow(1.0 - max(dot(n, view), 0.0), 1.6);
    seen = sqrt(clamp(seen, 0.0, 1.0));
    result = vec4(mix(seen, flash.rgb, flash.a), 1.0);
}
