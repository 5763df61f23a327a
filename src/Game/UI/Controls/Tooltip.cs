namespace DEZidaz;

using System.Collections;

/// <summary>Shows a widget's tooltip after a short delay. A single instance survives scene changes; disabled while idle.</summary>
[UpdateRank(Rank.Screens)]
public class Tooltip : ZVBehaviour
{
    private static Tooltip? mInstance;

    /// <summary>Delay before the tooltip appears, in seconds.</summary>
    public float _Timer = 1;
    public Image? mBackground;
    public Text? mLabel;

    private float mTimer;
    private float mEffectTimer;
    private TooltipInfo mTooltipInfo = new();
    private UIWidget? mWidget;
    private bool mDisplay;

    static Tooltip() => Stage.Resetting += () => mInstance = null;

    public static void Show(UIWidget? widget, bool show)
    {
        if (
            mInstance == null
            || widget == null
            || widget._TooltipInfo is not { } info
            || info._Text.GetLocalizedString().Length == 0
        )
            return;
        if (!show)
        {
            mInstance.DisplayTooltip(widget, false);
            return;
        }
        mInstance.SetValues(widget);
        mInstance.Enabled = true;
    }

    public void SetValues(UIWidget widget)
    {
        mWidget = widget;
        mTimer = _Timer;
    }

    public void DisplayTooltip(UIWidget widget, bool show)
    {
        mTooltipInfo = widget._TooltipInfo;
        mDisplay = show && !mTooltipInfo._HideTooltip;
        if (mDisplay)
        {
            Prepare();
            if (mTooltipInfo._Sound._AudioClip != null)
                mTooltipInfo._Sound.Play();
        }
        SetActive(mDisplay);
        if (mDisplay && mTooltipInfo._Offset != Vector2.Zero)
            StartRoutine(PutBeside(widget));
    }

    public void SetActive(bool inEnable)
    {
        mLabel!.Enabled = mBackground!.Enabled = Enabled = inEnable;
        if (!inEnable)
            mTimer = 0;
    }

    protected override void OnCreate()
    {
        if (Utilities.GivesWay(this, mInstance))
            return;
        mInstance = this;
        SetActive(false);
        Owner.Keep();
    }

    protected override void Update()
    {
        if (mTimer > 0 && (mTimer -= Clock.Delta) <= 0 && mWidget != null)
            DisplayTooltip(mWidget, true);
        if (ResourceManager.pLevelLoading || mWidget == null)
        {
            mDisplay = false;
            SetActive(false);
            return;
        }
        if (!mDisplay || mEffectTimer >= mTooltipInfo._Duration)
            return;
        mEffectTimer = Math.Min(mTooltipInfo._Duration, mEffectTimer + Clock.Delta);
        ShowEffect(mTooltipInfo._Duration <= 0 ? 1 : mEffectTimer / mTooltipInfo._Duration);
    }

    private bool Fades => mTooltipInfo._Style != TooltipStyle.SCALE;

    private bool Grows => mTooltipInfo._Style != TooltipStyle.FADE;

    private void Prepare()
    {
        mEffectTimer = 0;
        if (mTooltipInfo._Font != null)
            mLabel!.Font = mTooltipInfo._Font;
        mLabel!.Content = mTooltipInfo._Text.GetLocalizedString();
        mLabel.Size = mTooltipInfo._FontSize;
        mLabel.Color = mTooltipInfo._TextColor;
        if (mTooltipInfo._BackgroundImage != null)
            mBackground!.Sprite = mTooltipInfo._BackgroundImage;
        mBackground!.Color = mTooltipInfo._Color;
        ShowEffect(mTooltipInfo._Duration <= 0 ? 1 : 0);
    }

    private void ShowEffect(float part)
    {
        if (Fades)
        {
            mLabel!.Color = mTooltipInfo._TextColor.WithAlpha(
                Maths.Lerp(mTooltipInfo._InitialAlpha, mTooltipInfo._TextColor.A, part)
            );
            mBackground!.Color = mTooltipInfo._Color.WithAlpha(
                Maths.Lerp(mTooltipInfo._InitialAlpha, mTooltipInfo._Color.A, part)
            );
        }
        mBackground!.Rect.LocalScale =
            Vector3.One * (Grows ? Maths.Lerp(mTooltipInfo._InitialScale, mTooltipInfo._FinalScale, part) : 1);
    }

    /// <summary>Coroutine: moves the tooltip to its widget, within the screen, once the layout has set its size.</summary>
    private IEnumerator PutBeside(UIWidget widget)
    {
        yield return Wait.EndOfFrame;
        if (widget == null)
            yield break;
        var rect = mBackground!.Rect;
        var place =
            UIUtility.WorldToScreenPoint(
                widget.pPosition,
                widget.pParentUI == null ? null : widget.pParentUI.pCanvas!.Camera
            ) + mTooltipInfo._Offset;
        var low = rect.Size * rect.Pivot;
        var high = new Vector2(Screen.Width, Screen.Height) - rect.Size * (Vector2.One - rect.Pivot);
        rect.Position = new Vector3(Vector2.Clamp(place, low, Vector2.Max(low, high)), 0);
        rect.LocalRotation = Quaternion.Identity;
    }
}
