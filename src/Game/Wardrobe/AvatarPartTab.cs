namespace DEZidaz;

/// <summary>One kind of things to choose from.</summary>
[SceneRecord]
public class AvatarPartTab : UIAvatarPartChangerData
{
    public string _BtnName = "";

    /// <summary>What the child owns is listed even if the store has it, too.</summary>
    public bool _DisplayDuplicateItems;
    public string _IntroTxtName = "";
    public string _NoItemTxtName = "";

    /// <summary>Up to this number there is nothing to choose: "none" is an item, too.</summary>
    public int _NoItemNum = 1;
    public SoundClip? _NoItemVO;
    public SoundClip? _DisclaimVO;

    public void OnSelected(bool t, UI? ui)
    {
        Show(ui, _IntroTxtName, t);
        if (!t)
            Show(ui, _NoItemTxtName, false);
        AvatarData.UseTail(_PrtTypeName == AvatarData.pPartSettings.AVATAR_PART_TAIL);
    }

    public void OnItemReady(int numItems, UI? ui)
    {
        var isFull = numItems > _NoItemNum;
        if (!isFull)
            Show(ui, _NoItemTxtName, true);
        var voice = isFull ? _DisclaimVO : _NoItemVO;
        if (voice != null)
            SoundChannel.Play(voice, Speech.Pool, true);
    }

    private static void Show(UI? ui, string name, bool isVisible)
    {
        if (ui != null && name.Length > 0 && ui.FindWidget(name) is { } widget)
            widget.pVisible = isVisible;
    }
}
