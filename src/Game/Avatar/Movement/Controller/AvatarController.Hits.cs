namespace DEZidaz.Avatar;

/// <summary>Takes hits, flashes after them, and bears the two colliders with which others notice it.</summary>
public partial class AvatarController
{
    /// <summary>Seconds after a hit in which no other counts.</summary>
    public float _FireballImmuneTime = 1;
    public int _AttackDamage = 1;
    public float _CSMColliderRadius = .3f;

    private readonly List<Renderer> mActiveRenderers = [];
    private SphereCollider? mProjCollider;
    private CapsuleCollider? mCSMCollider;
    private float mImmuneTimer;
    private float mFlashingTimer;
    private float mFlashingInterval;

    public delegate void OnTakeDamageDelegate(SceneObject? inSource, ref float ioDamage);

    public delegate void OnAvatarHealthDelegate(float inHealth);

    /// <summary>Listeners may change the damage.</summary>
    public event OnTakeDamageDelegate? OnTakeDamage;

    public event OnAvatarHealthDelegate? OnAvatarHealth;

    public bool pImmune => mImmuneTimer > 0;

    /// <summary>-1 stands for the usual time.</summary>
    public void SetImmune(bool inImmune, float inTime) =>
        mImmuneTimer =
            !inImmune ? -1
            : inTime == -1 ? _FireballImmuneTime
            : inTime;

    public void TakeHit(float inDamage, SceneObject? inSource)
    {
        if (inDamage == 0 || !pIsPlayer || pImmune || mState is AvatarState.NONE or AvatarState.PAUSED)
            return;
        OnTakeDamage?.Invoke(inSource, ref inDamage);
        if (Companion.pCurrent == null)
            _Stats._CurrentHealth = Math.Max(0, _Stats._CurrentHealth - inDamage);
        OnAvatarHealth?.Invoke(_Stats._CurrentHealth);
        mImmuneTimer = _FireballImmuneTime;
    }

    public void TakeHit(float inDamage, Vector3 inForce, Transform inTransform) { }

    public void UpdateImmunity()
    {
        if (mImmuneTimer > 0 && (mImmuneTimer -= Clock.Delta) < 0)
            mImmuneTimer = -1;
    }

    public void SetFlashInterval(float inInterval) => mFlashingInterval = inInterval;

    public void StartFlashing(float inInterval)
    {
        if (mFlashingTimer > 0)
            StopFlashing();
        mFlashingTimer = mFlashingInterval = inInterval;
        if (_MainRoot == null)
            return;
        // Skinned parts hang beside the bones that move them.
        foreach (var part in Owner.GetAllBelow<Renderer>())
            if (part.Enabled)
                mActiveRenderers.Add(part);
    }

    public void UpdateFlashing()
    {
        if (mFlashingTimer <= 0 || (mFlashingTimer -= Clock.Delta) > 0)
            return;
        mFlashingTimer = mFlashingInterval;
        mActiveRenderers.RemoveAll(part => part == null);
        foreach (var part in mActiveRenderers)
            part.Enabled = !part.Enabled;
    }

    public void StopFlashing()
    {
        mFlashingTimer = 0;
        foreach (var part in mActiveRenderers)
            if (part != null)
                part.Enabled = true;
        mActiveRenderers.Clear();
    }

    public void CreateProjectileCollider()
    {
        var holder = new SceneObject("ProjCollider", Owner) { Layer = Layers.IgnoreRaycast };
        mProjCollider = holder.Add<SphereCollider>();
        mProjCollider.IsTrigger = true;
    }

    public void CreateCSMCollider()
    {
        var holder = new SceneObject(AVATAR_CSM_COLLIDER_TAG, _MainRoot == null ? Owner : _MainRoot.Owner)
        {
            Tag = AVATAR_CSM_COLLIDER_TAG,
            Layer = Layers.Number("Avatar"),
        };
        mCSMCollider = holder.Add<CapsuleCollider>();
        mCSMCollider.Radius = _CSMColliderRadius;
        mCSMCollider.IsTrigger = true;
    }
}
