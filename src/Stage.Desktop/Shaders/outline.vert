// A model blown up along its normals; only its far side is drawn, so that a rim looks out behind it.
layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec4 aNormal;
uniform mat4 model, turn, view;
uniform float width;                    // metres at a depth of 1

void main()
{
    vec4 p = model * vec4(aPosition, 1);
    p.xyz += normalize(mat3(turn) * aNormal.xyz) * width * (view * p).w;
    gl_Position = view * p;
}
