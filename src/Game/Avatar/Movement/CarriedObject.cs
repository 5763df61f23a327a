namespace DEZidaz.Avatar;

/// <summary>What an avatar carries: the thing itself, or a copy made for that.</summary>
public class CarriedObject
{
    public SceneObject? _CarriedObject;
    public bool _IsDuplicated;

    public CarriedObject(SceneObject inObject, bool inDuplicate) =>
        (_CarriedObject, _IsDuplicated) = (inDuplicate ? inObject.Copy() : inObject, inDuplicate);

    /// <summary>A copy goes, the thing itself is dropped.</summary>
    public void Delete(bool inForceDestroy)
    {
        if (_IsDuplicated || inForceDestroy)
            StageObject.Destroy(_CarriedObject);
        else if (_CarriedObject != null)
            _CarriedObject.Send("DropObject");
        _CarriedObject = null;
    }
}
