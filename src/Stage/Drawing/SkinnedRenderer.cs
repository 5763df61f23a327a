namespace Zidaz;

/// <summary>
/// Skinned mesh renderer: deforms a mesh with the bones of a skeleton (skeletal animation). Bones are found by name, so
/// the mesh can be replaced without losing them.
/// </summary>
public sealed class SkinnedRenderer : Renderer
{
    private Transform[] mBones = [];
    private (Mesh? Mesh, SceneObject? Skeleton) mBoneSource;

    public Mesh? Mesh
    {
        get;
        set => FramePainter.Set(ref field, value);
    }

    /// <summary>Object whose descendants include the bones. If null, the parent.</summary>
    public SceneObject? Skeleton
    {
        get;
        set => FramePainter.Set(ref field, value);
    }

    public override Bounds WorldBox
    {
        get
        {
            if (Mesh == null)
                return new Bounds(Transform.Position, Vector3.Zero);
            var bones = Bones;
            var boxes = Mesh.BoneBoxes;
            Bounds? whole = null;
            for (var i = 0; i < boxes.Length; i++)
            {
                if (boxes[i] == default)
                    continue;
                var box = boxes[i].Transformed(bones[i].World);
                whole = whole?.Including(box) ?? box;
            }
            return whole ?? Mesh.Box.Transformed(Transform.World);
        }
    }

    /// <summary>Transforms of the mesh's bones. Bones missing in the skeleton are replaced by its root.</summary>
    internal ReadOnlySpan<Transform> Bones
    {
        get
        {
            var top = Skeleton ?? Owner.Parent ?? Owner;
            if (mBoneSource != (Mesh, top) || Array.Exists(mBones, bone => bone.IsDestroyed))
            {
                mBones = Array.ConvertAll(Mesh!.Bones, name => (top.FindBelow(name) ?? top).Transform);
                mBoneSource = (Mesh, top);
            }
            return mBones;
        }
    }
}
