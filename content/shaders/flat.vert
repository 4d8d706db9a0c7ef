#version 330
in vec3 vertexPosition;
in vec2 vertexTexCoord;
in vec4 vertexColor;
out vec2 texCoord;
out vec4 color;
uniform mat4 toClip;
uniform float isFlipped;

void main()
{
    texCoord = vec2(vertexTexCoord.x, mix(vertexTexCoord.y, 1.0 - vertexTexCoord.y, isFlipped));
    // Colours travel multiplied by their opacity, so that soft rims never darken.
    color = vec4(vertexColor.rgb * vertexColor.a, vertexColor.a);
    gl_Position = toClip * vec4(vertexPosition, 1.0);
}
