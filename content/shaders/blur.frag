#version 330
in vec2 texCoord;
out vec4 result;
uniform sampler2D texture0;
// x, y: one pixel along the blur.
uniform vec4 parameters;

void main()
{
    vec2 next = parameters.xy * 1.7;
    result = texture(texture0, texCoord) * 0.36 + (texture(texture0, texCoord + next) + texture(texture0, texCoord - next)) * 0.32;
}
