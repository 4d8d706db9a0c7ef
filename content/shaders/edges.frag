#version 330
in vec2 texCoord;
out vec4 result;
uniform sampler2D texture0;
// x, y: one pixel; z: how dark the corners of the picture are.
uniform vec4 parameters;

float light(vec3 color)
{
    return dot(color, vec3(0.3, 0.59, 0.11));
}

void main()
{
    vec2 pixel = parameters.xy;
    vec4 here = texture(texture0, texCoord);
    float upLeft = light(texture(texture0, texCoord + vec2(-0.5, 0.5) * pixel).rgb);
    float upRight = light(texture(texture0, texCoord + vec2(0.5, 0.5) * pixel).rgb);
    float downLeft = light(texture(texture0, texCoord + vec2(-0.5, -0.5) * pixel).rgb);
    float downRight = light(texture(texture0, texCoord + vec2(0.5, -0.5) * pixel).rgb);
    float darkest = min(min(upLeft, upRight), min(downLeft, downRight));
    float brightest = max(max(upLeft, upRight), max(downLeft, downRight));
    vec2 out_ = texCoord - 0.5;
    float view = 1.0 - dot(out_, out_) * parameters.z;
    result = vec4(here.rgb * view, here.a);
    if (brightest - darkest < max(0.04, brightest * 0.1)) return;

    // Along the edge the light hardly changes: colours are mixed that way.
    vec2 along = vec2((downLeft + downRight) - (upLeft + upRight), (upRight + downRight) - (upLeft + downLeft));
    along /= max(min(abs(along.x), abs(along.y)), 0.06);
    along = clamp(along, -6.0, 6.0) * pixel;
    vec4 near = 0.5 * (texture(texture0, texCoord - along / 6.0) + texture(texture0, texCoord + along / 6.0));
    vec4 wide = 0.5 * near + 0.25 * (texture(texture0, texCoord - along / 2.0) + texture(texture0, texCoord + along / 2.0));
    float seen = light(wide.rgb);
    result = (seen < darkest || seen > brightest ? near : wide) * vec4(vec3(view), 1.0);
}
