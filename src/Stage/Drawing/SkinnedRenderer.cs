namespace Zidaz;

/// <summary>A mesh that follows the bones of the nearest skeleton, found by their names. It can take another mesh and keeps its bones.</summary>
public sealed class SkinnedRenderer : Renderer
{
    private Transform[] mBones = [];
    private (Mesh? Mesh, SceneObject? Skeleton) mBoneSource;

    public Mesh? Mesh
    {
        get;
        set => Picture.Change(ref field, value);
    }

    /// <summary>The object below which the bones are looked for; the parent without one.</summary>
    public SceneObject? Skeleton
    {
        get;
        set => Picture.Change(ref field, value);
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

    /// <summary>One for each bone of the mesh; what the skeleton lacks stands still at its top.</summary>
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
