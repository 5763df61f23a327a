// Sprites, text, lines and particles, with vertices already in world space.
layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec2 aCoordinate;
layout(location = 2) in vec4 aColor;
uniform mat4 view;
uniform vec3 eye;
uniform vec2 fog;
out vec2 vCoordinate;
out vec4 vColor;
out float vFog;

void main()
{
    float f = clamp((distance(aPosition, eye) - fog.x) * fog.y, 0., 1.);
    vFog = f * f;
    vCoordinate = aCoordinate;
    vColor = vec4(aColor.rgb * aColor.a, aColor.a);
    gl_Position = view * vec4(aPosition, 1);
}
