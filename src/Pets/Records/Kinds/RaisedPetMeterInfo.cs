namespace DEZidaz.Pet;

/// <summary>A need, how fast it comes back (units a second) and when the pet begins to ask.</summary>
[SceneRecord]
public class RaisedPetMeterInfo
{
    public RaisedPetMeterType _Type;
    public float _DecreaseRate = .01f;
    public float _WarningVal = .1f;
    public string _WarningMessage = "OnHungry";

    /// <summary>Which bar shows it.</summary>
    public int _MeterIdx;
}
