namespace DEZidaz;

/// <summary>Views of an accessory, each attached to a bone of whoever wears it.</summary>
public class ObjectAccInfo : ObjectInfo
{
    public ObjectAccViewInfo[] _AccViewInfos;
}
