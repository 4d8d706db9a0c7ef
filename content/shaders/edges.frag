#version 330
in vec2 texCoord;
out vec4 result;
uniform sampler2D texture0;
// x, y: one pixel.
uniform vec4 parameters;

float light(vec3 color)
{
    return dot(color, vec3(0.3, 0.59, 0.11));
}

void main()
{
    vec2 pixel = parameters.xy;
    vec3 here = texture(texture0, texCoord).rgb;
    float upLeft = light(texture(texture0, texCoord + vec2(-0.5, 0.5) * pixel).rgb);
    float upRight = light(texture(texture0, texCoord + vec2(0.5, 0.5) * pixel).rgb);
    float downLeft = light(texture(texture0, texCoord + vec2(-0.5, -0.5) * pixel).rgb);
    float downRight = light(texture(texture0, texCoord + vec2(0.5, -0.5) * pixel).rgb);
    float darkest = min(min(upLeft, upRight), min(downLeft, downRight));
    float brightest = max(max(upLeft, upRight), max(downLeft, downRight));
    // The corners of the picture lie a little in the dark.
    vec2 out_ = texCoord - 0.5;
    float view = 1.0 - dot(out_, out_) * 0.3;
    result = vec4(here * view, 1.0);
    if (brightest - darkest < max(0.04, brightest * 0.1)) return;

    // Along the edge the light hardly changes: colours are mixed that way.
    vec2 along = vec2((downLeft + downRight) - (upLeft + upRight), (upRight + downRight) - (upLeft + downLeft));
    along /= max(min(abs(along.x), abs(along.y)), 0.06);
    along = clamp(along, -6.0, 6.0) * pixel;
    vec3 near = 0.5 * (texture(texture0, texCoord - along / 6.0).rgb + texture(texture0, texCoord + along / 6.0).rgb);
    vec3 wide = 0.5 * near + 0.25 * (texture(texture0, texCoord - along / 2.0).rgb + texture(texture0, texCoord + along / 2.0).rgb);
    float seen = light(wide);
    result.rgb = (seen < darkest || seen > brightest ? near : wide) * view;
}
