// Draws the depth of a model into the shadow map.
layout(location = 0) in vec3 aPosition;
uniform mat4 model, view;

void main()
{
    gl_Position = view * model * vec4(aPosition, 1);
}
