namespace DEZidaz;

/// <summary>Set of named views, each with a placement and a pose, between which an object can be switched.</summary>
public class ObjectInfo : Component
{
    public ObjectViewInfo[] _ViewInfo;

    /// <summary>Applies the first view.</summary>
    public void ApplyViewInfo() => ApplyViewInfo(0);

    public void ApplyViewInfo(int idx)
    {
        if (idx >= 0 && idx < _ViewInfo.Length)
            _ViewInfo[idx].ApplyViewInfo(Transform);
    }

    public bool ApplyViewInfo(string vname)
    {
        if (Array.Find(_ViewInfo, view => view._Name == vname) is not { } found)
            return false;
        found.ApplyViewInfo(Transform);
        return true;
    }
}
