namespace DEZidaz;

/// <summary>Tab of the wardrobe, with the items for one part of the avatar.</summary>
[SceneRecord]
public class AvatarPartTab : UIAvatarPartChangerData
{
    public string _BtnName = "";

    /// <summary>True to list owned items even if the store has them, too.</summary>
    public bool _DisplayDuplicateItems;
    public string _IntroTxtName = "";
    public string _NoItemTxtName = "";

    /// <summary>Up to this number of items, the tab counts as empty: "none" is an item, too.</summary>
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
