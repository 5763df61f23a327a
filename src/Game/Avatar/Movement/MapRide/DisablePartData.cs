namespace AvatarMapData;

/// <summary>Part of the child's avatar that is hidden on a map.</summary>
[SceneRecord]
public class DisablePartData
{
    public string m_PartName = "";
    public int m_PartIndex;

    internal void Show(bool shown)
    {
        if (AvAvatar.pObject == null || m_PartName.Length == 0)
            return;
        if (AvatarData.GetPartObject(AvAvatar.pObject.Transform, m_PartName, m_PartIndex) is { } part)
            part.Active = shown;
    }
}
