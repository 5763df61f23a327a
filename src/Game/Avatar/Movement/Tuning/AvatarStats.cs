namespace DEZidaz.Avatar;

/// <summary>Health, air and other stats of an avatar.</summary>
[SceneRecord]
public class AvatarStats
{
    public float _CurrentHealth;
    public float _MaxHealth;
    public float _HealthRegenRate = 1;
    public float _CurrentAir;
    public float _MaxAir = 100;

    /// <summary>Air used per second while there is air to breathe; negative, so that it is refilled.</summary>
    public float _AirUseRate = -.2f;
    public float _NoAirHealthDamageRate = -.05f;
    public float _CurrentEnergy;
    public float _MaxEnergy;
    public float _EnergyRegenRate;
    public float _AutoAttackSpeed;
    public float _AutoAttackRange;
    public float _CurrentLuck;
    public float _MaxLuck;
    public int _AttackDamageMin;
    public int _AttackDamageMax;
    public int _Strength;
    public int _Endurance;
    public int _Toughness;
    public int _Dexterity;
    public int _Intelligence;
    public int _Will;

    /// <summary>Regenerates health up to the maximum.</summary>
    public void Heal(float seconds) =>
        _CurrentHealth = Math.Min(_CurrentHealth + _HealthRegenRate * seconds, _MaxHealth);

    public void Breathe(float seconds) => _CurrentAir = Math.Min(_CurrentAir - _AirUseRate * seconds, _MaxAir);
}
