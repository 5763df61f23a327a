namespace DEZidaz;

/// <summary>A pet that the child raises, as it lives in the world; grown up it can be ridden and flown.</summary>
public class RaisedPet : PetBase
{
    /// <summary>A flying pet that is slower than this lands.</summary>
    public float pRunSpeed { get; set; }

    /// <summary>From 0, a baby, to 4.</summary>
    public int pAge { get; set; }

    /// <summary>Notices what a flight runs into.</summary>
    [Living]
    public Transform? pFlyCollider { get => field.OrNull(); set; }

    /// <summary>True at take-off, false at landing.</summary>
    public event Action<bool>? OnPetJump;

    public float GetFlightSpeedModifer() => 1;

    public virtual bool IsSwimming() => false;

    public void TriggerJumpEvent(bool inIsJump) => OnPetJump?.Invoke(inIsJump);

    public void SetClickableActive(bool inActive)
    {
        if (Get<ObjectClickable>() is { } clickable) clickable.Enabled = inActive;
    }

    /// <summary>The avatar goes on by itself in the air.</summary>
    public virtual void OnFlyDismount(SceneObject inAvatar)
    {
        pIsMounted = false;
        Owner.SetParent(null);
    }
}
