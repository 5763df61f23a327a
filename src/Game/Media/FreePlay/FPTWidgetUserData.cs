namespace DEZidaz.FreePlay;

/// <summary>Data of a button in free play: loads its picture and its voice-overs, one for hovering and one for a tap.</summary>
public class FPTWidgetUserData : UrlItemData
{
    public FPTNode _ItemData;
    public AudioData _IntroVO = new();

    private readonly string mIcon;
    private readonly string mRollOver;
    private readonly string mIntro;

    public FPTWidgetUserData(FPTNode node, string icon, string rollOver, string intro)
    {
        _ItemData = node;
        mIcon = icon;
        mRollOver = rollOver;
        mIntro = intro;
        if (icon.Length > 0)
            _ItemTextureData.Init(icon);
        if (rollOver.Length > 0)
            _ItemRollOverVOData.Init(rollOver);
        if (intro.Length > 0)
            _IntroVO.Init(intro);
    }

    public FPTWidgetUserData Clone() => new(_ItemData, mIcon, mRollOver, mIntro);

    public override void LoadAssetData()
    {
        base.LoadAssetData();
        _IntroVO.LoadAsset(this, "Sound");
    }

    public override void OnAssetLoaded(string inURL, object? inObject)
    {
        _IntroVO.OnAssetLoaded(inURL, inObject);
        base.OnAssetLoaded(inURL, inObject);
    }

    public override void ShowLoadingWidget(bool show)
    {
        base.ShowLoadingWidget(show);
        if (_Widget == null)
            return;
        _Widget.pState = show ? WidgetState.DISABLED : WidgetState.INTERACTIVE;
        if (_Widget is FPTUIButton button && button._LoadingWidget != null)
            button._LoadingWidget.pVisible = show;
    }

    public override void OnAllDownloaded()
    {
        base.OnAllDownloaded();
        if (_Widget == null)
            return;
        // Topics say their name when they are tapped. A game begins with a voice-over of its own.
        _Widget.SpeakWhenTapped(
            _IntroVO._Clip.OrNull()
                ?? (_Widget.pParentUI is UISelectableMenu { _MenuType: not MenuType.Lesson } ? pRollOverVO : null)
        );
        // A choice may interrupt the welcome.
        _Widget._ClickEffects._Clip._Settings._Priority = 1;
    }
}
