// The sun's view of a model.
layout(location = 0) in vec3 aPosition;
uniform mat4 model, view;

void main()
{
    gl_Position = view * model * vec4(aPosition, 1);
}
