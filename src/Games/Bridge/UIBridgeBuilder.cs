namespace ZVQMiniGames.Measurement.BridgeBuilder;

/// <summary>Screen of the bridge game: the button that builds the bridge, and a heart for each pet left.</summary>
public class UIBridgeBuilder : UI
{
    public UIWidget m_RoundText;

    /// <summary>Its back button keeps working while the pets are walking.</summary>
    [Usually("#Hud")]
    public UIGameHUD m_UIHUD;
    public UIWidget _BtnBuild;
    public UIWidget[] _Hearts;

    /// <summary>Opacity of a lost heart.</summary>
    private const float Lost = .2f;

    public event Action? OnFinalize;

    public void UpdateRound(int cur, int total) => m_RoundText.pText = $"Round {cur} of {total}";

    public void UpdateLives(int lives)
    {
        for (var i = 0; i < _Hearts.Length; i++)
            _Hearts[i].pAlpha = i < lives ? 1 : Lost;
    }

    public void OnNextClick() => OnFinalize?.Invoke();

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BtnBuild)
            OnNextClick();
    }
}
