namespace DEZidaz;

/// <summary>View of an accessory on a bone.</summary>
[SceneRecord]
public class ObjectAccViewInfo : ObjectViewInfo
{
    public string _BoneName = "";
}
