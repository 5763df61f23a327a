namespace DEZidaz.Avatar;

/// <summary>How an avatar bounces on soft ground.</summary>
[SceneRecord]
public class AvatarBounceParams
{
    /// <summary>The levels where it does.</summary>
    public string[] _BouncingAreas = [];

    /// <summary>Share of the speed that each bounce keeps.</summary>
    public float _BounceDissipatingFactor = .7f;
    public float _BouncingFactor = 1;
    public float _BounceStartThreshold = 1;
    public float _BounceStopThreshold = 1;
    public RandomSound? _BounceSound;
    public Template? _BouncingObject;
}
