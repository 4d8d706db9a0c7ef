#version 330
in vec2 texCoord;
in vec4 color;
out vec4 result;
uniform sampler2D texture0;
uniform float isAdditive;

void main()
{
    result = texture(texture0, texCoord) * color;
    result.a *= 1.0 - isAdditive;
}
