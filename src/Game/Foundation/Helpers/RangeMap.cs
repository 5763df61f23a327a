namespace ZVQMiniGames.Util;

/// <summary>Linear mapping of numbers from one range to another. Values outside the range are extrapolated.</summary>
[SceneRecord]
public struct RangeMap
{
    public Map _Min;
    public Map _Max;

    public readonly float GetMappedValue(float num) =>
        _Min._MappedValue + (num - _Min._Value) / (_Max._Value - _Min._Value) * (_Max._MappedValue - _Min._MappedValue);

    /// <summary>End of a range, with the value to which it is mapped.</summary>
    [SceneRecord]
    public struct Map
    {
        public float _Value;
        public float _MappedValue;
    }
}
