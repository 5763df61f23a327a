namespace AvatarMapData;

/// <summary>Prop that the child's avatar carries on a map.</summary>
[SceneRecord]
public class PropData
{
    public Template? m_Prop;
    public Vector3 m_OffsetPosition;
    public Vector3 m_OffsetRotation;
    public string m_ParentBone = "";

    private SceneObject? mPropObj;

    internal void Add()
    {
        if (
            m_Prop == null
            || m_ParentBone.Length == 0
            || Utilities.FindChildTransform(AvAvatar.pObject, m_ParentBone) is not { } bone
        )
            return;
        mPropObj = m_Prop.Copy(bone.Owner);
        Utilities.SetLayerRecursively(mPropObj, AvAvatar.pObject!.Layer);
        mPropObj.Transform.LocalPosition = m_OffsetPosition;
        mPropObj.Transform.LocalEuler = m_OffsetRotation;
    }

    internal void Remove()
    {
        StageObject.Destroy(mPropObj);
        mPropObj = null;
    }
}
