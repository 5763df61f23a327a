namespace DEZidaz.Pet;

/// <summary>What a new pet was asked for.</summary>
public class RaisedPetCreateData
{
    public RaisedPetCreateEventHandler? mCallback;
    public object? mUserData;
    public int mType;
}
