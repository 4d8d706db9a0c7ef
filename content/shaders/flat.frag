#version 330
// Everything flat is drawn by this; the effect's own file follows and says what paint does.
in vec2 texCoord;
in vec4 color;
out vec4 result;
uniform sampler2D texture0;
uniform vec4 parameters;
uniform float isAdditive;

// Takes and gives a colour that is multiplied by its opacity.
vec4 paint(vec4 seen);

void main()
{
    result = paint(texture(texture0, texCoord) * color);
    result.a *= 1.0 - isAdditive;
}

