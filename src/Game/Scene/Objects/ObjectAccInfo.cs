namespace DEZidaz;

public class ObjectAccInfo : ObjectInfo
{
    public ObjectAccViewInfo[] _AccViewInfos;
}
