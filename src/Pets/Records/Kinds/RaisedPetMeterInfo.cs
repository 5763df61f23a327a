namespace DEZidaz.Pet;

/// <summary>Settings of a need: how fast it decreases per second, and at which value the pet warns.</summary>
[SceneRecord]
public class RaisedPetMeterInfo
{
    public RaisedPetMeterType _Type;
    public float _DecreaseRate = .01f;
    public float _WarningVal = .1f;
    public string _WarningMessage = "OnHungry";

    /// <summary>Index of the progress bar that shows it.</summary>
    public int _MeterIdx;
}
