// Outline: the model is enlarged along its normals, and only its back faces are drawn, so that a rim shows around it.
layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec4 aNormal;
uniform mat4 model, turn, view;
uniform float width;                    // in meters at a depth of 1

void main()
{
    vec4 p = model * vec4(aPosition, 1);
    p.xyz += normalize(mat3(turn) * aNormal.xyz) * width * (view * p).w;
    gl_Position = view * p;
}
