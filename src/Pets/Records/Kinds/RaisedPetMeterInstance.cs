namespace DEZidaz.Pet;

/// <summary>A need of one living pet: the rules of its kind, and the value in its record.</summary>
public class RaisedPetMeterInstance
{
    public RaisedPetMeterInfo mMeterTypeInfo;
    public RaisedPetState mMeterValData;
}
