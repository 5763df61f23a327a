namespace DEZidaz.Avatar;

using static AvatarController;

/// <summary>
/// Swimming: takes an avatar into the water and out again, and shows the effects of the water. Bodies of water are triggers on the layer
/// "Water", whose objects are at the height of the surface.
/// </summary>
internal sealed class Swimmer(AvatarController figure, Flight flight, Glider glider)
{
    public const string WaterName = "Water";

    /// <summary>Greatest speed at which a swimmer floats up, in meters per second.</summary>
    private const float FloatSpeed = 1;
    private const float SkimSpeed = 5;

    /// <summary>Distance in meters above the feet within which a water surface shows effects.</summary>
    private const float SurfaceAbove = .5f;

    /// <summary>Distance in meters below the feet within which a water surface shows effects.</summary>
    private const float SurfaceBelow = 5;

    private readonly SwimEffects mEffects = new();

    /// <summary>Body of water in which the avatar is, or above which it flies.</summary>
    private SceneObject? mWater;

    private float StandingDepth => figure._Height * figure.transform.WorldScale.Y;

    /// <summary>
    /// Called in a body of water. Deep water makes the avatar swim; in flight, it skims over the surface, or falls in if it is too slow.
    /// </summary>
    public void Enter(Collider volume)
    {
        var water = volume.Owner;
        if (!figure.IsFlyingOrGliding())
        {
            if (figure.pPlayerMounted && Companion.pCurrent is { } pet && !pet.IsSwimming())
            {
                pet.CheckSwim(volume);
                figure.SetFlyingState(FlyingState.SkimOverWater);
            }
            var isSwimming = figure.pSubState is AvatarSubState.SWIMMING or AvatarSubState.UWSWIMMING;
            if (!isSwimming && DepthIn(water) > StandingDepth)
                Float(water);
        }
        else if (figure.pSubState == AvatarSubState.GLIDING && flight.Speed < figure._FlySpeedLimitToSwim)
        {
            glider.Land();
            Float(water);
        }
        else if (flight.Phase != FlyingState.SkimOverWater)
        {
            figure.SetFlyingState(FlyingState.SkimOverWater);
        }
        mWater = water;
    }

    public void Leave(SceneObject water)
    {
        if (mWater == null || !ReferenceEquals(water, mWater))
            return;
        if (figure.IsFlyingOrGliding())
            figure.SetFlyingState(FlyingState.Normal);
        Show(SwimAnimState.NONE);
        mWater = null;
    }

    /// <summary>Called when a swimmer touches the ground, which may be high enough to stand on.</summary>
    public void WadeOut()
    {
        if (mWater == null)
            Log.Error($"Avatar {figure.Name} in swim state, but no swim object");
        else if (DepthIn(mWater) > StandingDepth)
            return;
        figure.pSubState = AvatarSubState.NORMAL;
        Show(SwimAnimState.NONE);
        mWater = null;
    }

    public void FloatUp()
    {
        if (mWater == null)
            return;
        var missing = DepthIn(mWater) - figure.pCurrentStateData!._Height * figure.transform.WorldScale.Y;
        if (missing > 0)
            figure.transform.Position += new Vector3(0, Math.Min(missing, FloatSpeed * Clock.Delta), 0);
    }

    /// <summary>Shows the effects of the water round a swimmer, or below an avatar that flies close above it.</summary>
    public void ShowSplash()
    {
        var isSkimming = figure.IsFlyingOrGliding() && flight.Speed > SkimSpeed;
        if (
            !isSkimming && (figure.pSubState != AvatarSubState.SWIMMING || figure.pPlayerMounted)
            || FindSurface() is not { } surface
        )
            return;
        if (isSkimming)
            figure.PlayParticleAtPos(figure._WaterSkimParticle, surface, figure.transform.Rotation);
        else
            Show(mEffects.Choose(figure.pVelocity.Length(), Clock.Delta));
    }

    public void Show(SwimAnimState state)
    {
        var effect = state switch
        {
            SwimAnimState.IDLE => figure._SwimIdleParticle,
            SwimAnimState.SWIM => figure._SwimParticle,
            SwimAnimState.SPLASH => figure._WaterSplashParticle,
            _ => null,
        };
        mEffects.Show(state, effect, figure._SwimParticleBone);
    }

    private float DepthIn(SceneObject water) => water.Transform.Position.Y - figure.transform.Position.Y;

    private void Float(SceneObject water)
    {
        if (figure.pIsPlayer && figure.pState is AvatarState.ATTACK or AvatarState.JUMPBACK or AvatarState.TAKEHIT)
            AvAvatar.pInputEnabled = true;
        var place = figure.transform;
        place.Position = place.Position with { Y = water.Transform.Position.Y - StandingDepth };
        figure.pState = AvatarState.IDLE;
        figure.pSubState = AvatarSubState.SWIMMING;
        figure.pCurrentAnim = "none";
        if (figure.pPlayerMounted)
            Show(SwimAnimState.NONE);
    }

    private Vector3? FindSurface()
    {
        var place = figure.transform.Position;
        if (mWater != null)
            return place with { Y = mWater.Transform.Position.Y };
        var above = place + Vector3.UnitY * SurfaceAbove;
        return Feet.FindGround(above, SurfaceAbove + SurfaceBelow, out var hit) && hit.Collider.Owner.Tag == WaterName
            ? hit.Point
            : null;
    }
}
