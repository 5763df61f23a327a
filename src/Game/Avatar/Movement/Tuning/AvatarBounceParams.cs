namespace DEZidaz.Avatar;

/// <summary>Settings of an avatar for bouncing on soft ground.</summary>
[SceneRecord]
public class AvatarBounceParams
{
    /// <summary>Levels in which the avatar bounces.</summary>
    public string[] _BouncingAreas = [];

    /// <summary>Fraction of the speed that is left after each bounce.</summary>
    public float _BounceDissipatingFactor = .7f;
    public float _BouncingFactor = 1;
    public float _BounceStartThreshold = 1;
    public float _BounceStopThreshold = 1;
    public RandomSound? _BounceSound;
    public Template? _BouncingObject;
}
