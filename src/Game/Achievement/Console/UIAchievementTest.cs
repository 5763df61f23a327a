/*
 * Passes clicks on to the AchievementTest component, which reads the ID and count fields itself;
 * only _BtnPda is handled without it.
 */
namespace DEZidaz;

/// <summary>Buttons of the developer panel for achievements.</summary>
[Needs(typeof(AchievementTest))]
public class UIAchievementTest : UI
{
    public UIWidget _BtnOld;
    public UIWidget _BtnNew;
    public UIWidget _BtnScroll;
    public UIWidget _BtnPda;

    /// <summary>
    /// The Get calls rely on an AchievementTest being present, as the Needs attribute demands.
    /// </summary>
    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BtnOld)
            Get<AchievementTest>()!.SetAchievementOld();
        else if (widget == _BtnNew)
            Get<AchievementTest>()!.SetAchievementNew();
        else if (widget == _BtnScroll)
            Get<AchievementTest>()!.ScrollToAchievement();
        else if (widget == _BtnPda)
            UserMessage.LaunchPDA("");
    }
}
