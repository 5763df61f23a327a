/*
 * Holds only data and no logic: a projectile template, its start offset, timing values and an
 * animation name.
 */
namespace DEZidaz.Avatar;

/// <summary>Settings of an avatar for shooting.</summary>
[SceneRecord]
public class AvatarShooting
{
    public Vector3 _ProjectileStartOffset;
    public Template? _Projectile;
    public int _ShotsFiredUntilReload = 5;
    public float _ReloadTime = 5;
    public float _RateOfFire = 5;
    public string _Animation = "";
    public float _FireDelay;
}
