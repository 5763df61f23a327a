namespace Zidaz.Desktop;

/// <summary>Skinning on the CPU: deforms a mesh with the bones of its skeleton. Faster than a skinned variant of each shader.</summary>
internal static class Skinner
{
    private static PackedVertex[] mCorners = [];
    private static Matrix4x4[] mBones = [];

    /// <summary>Returns positions and normals in world space. Valid until the next call.</summary>
    public static ReadOnlySpan<PackedVertex> Deform(SkinnedRenderer figure, Mesh mesh)
    {
        var places = figure.Bones;
        if (mBones.Length < places.Length)
            mBones = new Matrix4x4[places.Length];
        if (mCorners.Length < mesh.Positions.Length)
            mCorners = new PackedVertex[mesh.Positions.Length];
        for (var i = 0; i < places.Length; i++)
            mBones[i] = mesh.RestInverses[i] * places[i].World;

        var positions = mesh.Positions;
        var normals = mesh.Normals;
        var weights = mesh.Weights;
        var bones = mBones;
        // A mesh without bones, such as the placeholder for a broken one, moves as a whole.
        var whole = figure.Transform.World;
        for (var i = 0; i < positions.Length; i++)
        {
            var w = weights.Length == 0 ? default : weights[i];
            var m =
                weights.Length == 0 ? whole
                : w.Weight0 == 255 ? bones[w.Bone0]
                : Mix(bones, w);
            mCorners[i] = new PackedVertex(
                Vector3.Transform(positions[i], m),
                PackedVertex.Pack(Vector3.Normalize(Vector3.TransformNormal(normals[i], m)))
            );
        }
        return mCorners.AsSpan(0, positions.Length);
    }

    private static Matrix4x4 Mix(Matrix4x4[] bones, BoneWeight w)
    {
        const float Part = 1 / 255f;
        var m = bones[w.Bone0] * (w.Weight0 * Part) + bones[w.Bone1] * (w.Weight1 * Part);
        if (w.Weight2 > 0)
            m += bones[w.Bone2] * (w.Weight2 * Part);
        if (w.Weight3 > 0)
            m += bones[w.Bone3] * (w.Weight3 * Part);
        return m;
    }
}
