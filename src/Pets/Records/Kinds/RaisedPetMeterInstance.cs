namespace DEZidaz.Pet;

/// <summary>A need of one pet: the settings of its kind, and the value in its record.</summary>
public class RaisedPetMeterInstance
{
    public RaisedPetMeterInfo mMeterTypeInfo;
    public RaisedPetState mMeterValData;
}
