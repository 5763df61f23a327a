namespace DEZidaz.Pet;

/// <summary>Context of a pending request for a new pet.</summary>
public class RaisedPetCreateData
{
    public RaisedPetCreateEventHandler? mCallback;
    public object? mUserData;
    public int mType;
}
