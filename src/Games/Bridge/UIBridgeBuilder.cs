namespace ZVQMiniGames.Measurement.BridgeBuilder;

/// <summary>What stands round the bridge: the button that builds it, and a heart for each pet that can still try.</summary>
public class UIBridgeBuilder : UI
{
    public UIWidget m_RoundText;

    /// <summary>Its way back stays open while the pets are on their way.</summary>
    [Usually("#Hud")]
    public UIGameHUD m_UIHUD;
    public UIWidget _BtnBuild;
    public UIWidget[] _Hearts;

    /// <summary>How faint a lost heart is.</summary>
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
