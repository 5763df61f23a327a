namespace ZVQMiniGames.Util;

/// <summary>Maps a number linearly from one range onto another; beyond its ends the line goes on.</summary>
[SceneRecord]
public struct RangeMap
{
    public Map _Min;
    public Map _Max;

    public readonly float GetMappedValue(float num) =>
        _Min._MappedValue + (num - _Min._Value) / (_Max._Value - _Min._Value) * (_Max._MappedValue - _Min._MappedValue);

    [SceneRecord]
    public struct Map
    {
        public float _Value;
        public float _MappedValue;
    }
}
