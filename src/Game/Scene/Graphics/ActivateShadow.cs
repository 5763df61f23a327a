namespace DEZidaz;

/// <summary>
/// Chooses between a blob shadow below the object and real shadows, depending on the player's settings or the quality level.
/// </summary>
public class ActivateShadow : Component
{
    private const int OldestShaders = 7;
    private const string Best = "Fantastic";

    private bool mForceProjectionShadow;
    private bool mQualitySettingsBasedShadow;

    /// <summary>Renderers whose shadows are switched; all below the parent if empty.</summary>
    private Renderer[] m_Renderers;

    /// <summary>Puts the blob shadow on the layer of the parent.</summary>
    private bool m_UpdateLayerToParentLayer = true;

    private Projector? mProjector;
    private int mCurrentQualitySetting;

    /// <summary>Shows the blob shadow whatever the quality.</summary>
    public bool pForceProjectionShadow
    {
        set
        {
            mForceProjectionShadow = value;
            Evaluate();
        }
    }

    /// <summary>Casts real shadows only at the best quality level, whatever the player's settings.</summary>
    public bool pQualitySettingsBasedShadow
    {
        set
        {
            mQualitySettingsBasedShadow = value;
            Evaluate();
        }
    }

    protected override void Start()
    {
        base.Start();
        GrFPS.OnQualityLevelUpdated += OnQualityLevelUpdated;
        mProjector = Get<Projector>();
        Evaluate();
    }

    protected override void OnDestroy() => GrFPS.OnQualityLevelUpdated -= OnQualityLevelUpdated;

    private void OnQualityLevelUpdated(int level)
    {
        if (level == mCurrentQualitySetting)
            return;
        mCurrentQualitySetting = level;
        Evaluate();
    }

    private void Evaluate()
    {
        var wish = ProductConfig.GetShadowQuality();
        var supported = Device.Facts.SupportsShadows && Device.Facts.ShaderLevel > OldestShaders;
        var isBest = Quality.Level == Utilities.GetQualityByName(Best);
        var parent = Owner.Parent;
        if (mProjector != null)
        {
            mProjector.Enabled = mQualitySettingsBasedShadow
                ? !isBest
                : mForceProjectionShadow || wish is "Low" or "Mid" || wish == "High" && !supported;
            if (m_UpdateLayerToParentLayer && mProjector.Enabled && parent != null)
                Owner.Layer = parent.Layer;
        }
        IEnumerable<Renderer> renderers =
            m_Renderers.Length > 0 ? m_Renderers
            : parent == null ? []
            : parent.GetAllBelow<Renderer>();
        foreach (var renderer in renderers)
            if (renderer != null)
                renderer.CastsShadow = mQualitySettingsBasedShadow ? isBest : supported && wish == "High";
    }
}
