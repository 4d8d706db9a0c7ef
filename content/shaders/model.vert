#version 330
in vec3 vertexPosition;
// Where the surface faces, and how much of the line around the model is drawn here.
in vec4 vertexNormal;
in vec4 vertexColor;
// The part, and how much it shines, glows and ripples.
in vec4 vertexTangent;
out vec3 place;
out vec3 normal;
out vec4 paint;
out vec3 surface;
out vec4 tint;
out vec4 flash;
out vec4 rim;

uniform sampler2D rows;
uniform mat4 toClip;
// First row, rows a model, width of the texture.
uniform vec3 span;
// How far the surface is pushed out, to draw the line around a model; 0 for the model itself.
uniform float outline;

vec4 row(int index)
{
    int width = int(span.z);
    return texelFetch(rows, ivec2(index % width, index / width), 0);
}

void main()
{
    int first = int(span.x) + gl_InstanceID * int(span.y);
    int part = first + 4 + int(vertexTangent.x + 0.5) * 4;
    vec4 x = row(part), y = row(part + 1), z = row(part + 2);
    vec4 own = vec4(vertexPosition, 1.0);
    place = vec3(dot(x, own), dot(y, own), dot(z, own));
    // Right for stretched parts too: the rows of the inverse, without its size.
    vec3 turned = vec3(dot(cross(y.xyz, z.xyz), vertexNormal.xyz), dot(cross(z.xyz, x.xyz), vertexNormal.xyz), dot(cross(x.xyz, y.xyz), vertexNormal.xyz));
    if (dot(x.xyz, cross(y.xyz, z.xyz)) < 0.0) turned = -turned;
    normal = turned / max(length(turned), 1e-9);
    tint = row(first) * vec4(row(part + 3).rgb, 1.0);
    flash = row(first + 1);
    rim = row(first + 2);
    paint = vertexColor;
    surface = vertexTangent.yzw / 255.0;
    place += normal * (outline * row(first + 3).x * vertexNormal.w);
    gl_Position = toClip * vec4(place, 1.0);
    // A model without a line has none to draw.
    if (outline > 0.0 && row(first + 3).x == 0.0) gl_Position = vec4(2.0, 2.0, 2.0, 1.0);
}
