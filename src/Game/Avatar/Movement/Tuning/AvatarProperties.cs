namespace DEZidaz.Avatar;

/// <summary>Properties of an avatar apart from its movement, such as markers, props and the colors of its label.</summary>
public class AvatarProperties : Component
{
    public Texture? _DefaultSkin;

    /// <summary>Marker for the place to which a tap has sent the avatar.</summary>
    public Template? _NavTarget;

    /// <summary>Arrow that points to a distant goal.</summary>
    public Template? _NavArrow;
    public bool _SaveIfStateBlocked;
    public bool _DisableAvatarScale;
    public bool _ResetAvatarScale;
    public string _DefaultCountryURL = "";
    public string _DefaultGenderURL = "";
    public SceneObject? _BusyProp;
    public Color _DisplayNameTextDefaultColor = Color.White;
    public Color _DisplayNameTextNicknameColor = new(1, .92f, .016f);
    public Color _DisplayNameShadowColor = Color.Black;
    public PropStates[] _PropStates = [];

    public bool IsScaleDisabled() => _DisableAvatarScale;

    public void ShowGoal(Vector3 goal, bool isFar)
    {
        if (_NavTarget != null)
            MakeMarker(_NavTarget).Transform.Position = goal;
        if (_NavArrow != null && isFar)
            MakeMarker(_NavArrow).Transform.Position += goal;
    }

    public void HideGoal()
    {
        foreach (var template in new[] { _NavTarget, _NavArrow })
            if (template != null && Stage.Find(template.Name) is { } marker)
                Destroy(marker);
    }

    private static SceneObject MakeMarker(Template template)
    {
        var marker = template.Copy();
        marker.Name = template.Name;
        return marker;
    }
}
