namespace MyFriends;

using System.Collections;
using System.Globalization;
using DEZidaz;
using DEZidaz.Content;

/// <summary>Screen with the films of the child's journey: each is unlocked once the child has seen it on the way.</summary>
public partial class UICutscene : UI
{
    public UIMyFriends _UIMyFriends;
    public MyFriendsConfig _CutsceneConfig;
    public UIMenu _MapsMenu;
    public UIMenu _CutscenesMenu;

    /// <summary>Smaller menu of the land's films, beside the player.</summary>
    public UIMenu _VideoPlayerMenu;

    /// <summary>Picture of the land beside the player; leads back to the menus.</summary>
    public UIWidget _SelectedMap;
    public SoundClip? m_Invitation;

    private int mCurSelectedMapIndex;
    private int mCurSelectedCutsceneIndex;
    private GradeCutsceneData? mCurCutsceneData;

    private static List<UserProductMap> Lands => UserProductMap.pProductMapData?.SubGroup ?? [];

    private MapData[] Shown => mCurCutsceneData?._MapData ?? [];

    /// <summary>True if the child has seen a film. Its key ends with the school year, unless the film belongs to all years.</summary>
    public bool IsCutscenePlayed(string mapName, int index)
    {
        var key = string.Create(CultureInfo.InvariantCulture, $"Cutscene{mapName}{index}");
        return IsCutscenePlayed(key) || IsCutscenePlayed($"{key}_{ProductSettingsZVQ.pGrade}");
    }

    public bool IsCutscenePlayed(string key) => UserState.TutorialComplete(key);

    /// <summary>Films from a child's earlier school years stay unlocked.</summary>
    private bool IsSeen(int map, int film) =>
        IsCutscenePlayed(NameOf(map), film)
        || Array.Exists(Enum.GetValues<Grade>(), year => IsCutscenePlayed($"Cutscene{NameOf(map)}{film}_{year}"));

    private string NameOf(int map) => Lands.ElementAtOrDefault(map)?.Name ?? Shown[map]._Name;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        _CutsceneConfig.ReadGrade();
        mCurCutsceneData = _CutsceneConfig.pCurGradeCutsceneData;
        _CutscenesMenu.pEventReceiver.OnClick += OnCutsceneClicked;
        _MapsMenu.pEventReceiver.OnClick += OnMapClicked;
        _VideoPlayerMenu.pEventReceiver.OnClick += OnVideoPlayerMenuClicked;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        DestroyVideoPlayer();
    }

    protected override void OnVisibleChanged(bool newVisible)
    {
        base.OnVisibleChanged(newVisible);
        if (!newVisible)
        {
            Speech.Stop(m_Invitation);
            return;
        }
        _UIMyFriends.pVisible = false;
        SoundChannel.StopPool(Speech.Pool);
        if (UserProductMap.pIsReady)
            Invite();
        else
            UserProductMap.Init(_ => Invite());
    }

    protected override void OnClick(UIWidget widget, PointerEvent? eventData)
    {
        base.OnClick(widget, eventData);
        if (widget == _BackButton)
        {
            _UIMyFriends.pVisible = true;
            pVisible = false;
        }
        else if (widget == _SelectedMap)
        {
            DestroyVideoPlayer();
            ShowCutsceneMenu(true, mCurSelectedMapIndex);
        }
    }

    private void Invite()
    {
        ShowCutsceneMenu(true, mCurSelectedMapIndex);
        if (this != null && pVisible && _CutscenesMenu.pChildWidgets.Any(IsPlayable))
            SoundChannel.Play(m_Invitation, Speech.Pool, true);
    }

    private void ShowCutsceneMenu(bool isBrowser, int map)
    {
        if (this == null || !pVisible)
            return;
        if (mUIVideocontroller != null)
            mUIVideocontroller.pVisible = !isBrowser;
        _VideoPlayerMenu.pVisible = _SelectedMap.pVisible = !isBrowser;
        _CutscenesMenu.pVisible = _MapsMenu.pVisible = isBrowser;
        if (_BackButton != null)
            _BackButton.pVisible = isBrowser;
        if (isBrowser)
        {
            UpdateMapsMenu();
            UpdateCutsceneMenu(map);
        }
        else
        {
            UpdateVideoPlayerMenu(map);
        }
    }

    private void UpdateMapsMenu()
    {
        _MapsMenu.ClearChildren();
        var completed = UserProductMap.pProductMapData?.GetNumSubProductCompleted() ?? 0;
        for (var i = 0; i < Shown.Length; i++)
        {
            var item = Add(_MapsMenu, i, Shown[i]._IconPath, i, isOpen: i <= completed || IsSeen(i, 0));
            item.SpeakUnderPointer(Shown[i]._RollOverVo);
        }
        StartRoutine(UpdateSelectedMapWidget());
    }

    private void UpdateCutsceneMenu(int map)
    {
        FillFilms(_CutscenesMenu, map, (item, film) =>
        {
            item.pText = film._DisplayName;
            item.SpeakUnderPointer(_CutsceneConfig.GetActorRollOverVo(film._DisplayName));
        });
        if (_CutscenesMenu.Get<Invitation>() is { } invitation)
            invitation.Enabled = _CutscenesMenu.pChildWidgets.Any(IsPlayable);
    }

    private void UpdateVideoPlayerMenu(int map)
    {
        FillFilms(_VideoPlayerMenu, map, null);
        if (_SelectedMap is MyFriendsTemplateWidget land && map < Shown.Length)
        {
            land.ShowLock(false);
            land.LoadIcon(Shown[map]._IconPath);
        }
        StartRoutine(UpdateSelectedVideoWidget());
    }

    private void FillFilms(UIMenu menu, int map, Action<UIWidget, CutsceneData>? describe)
    {
        menu.ClearChildren();
        if (map >= Shown.Length)
            return;
        for (var i = 0; i < Shown[map]._Cutscenes.Length; i++)
        {
            var film = Shown[map]._Cutscenes[i];
            var item = Add(menu, i, film._CutsceneIcon, film._CutsceneURL, IsSeen(map, i));
            describe?.Invoke(item, film);
        }
    }

    private static UIWidget Add(UIMenu menu, int index, string icon, object data, bool isOpen)
    {
        var item = menu.AddWidget($"{menu._Template!.Name}{index}");
        item.pData = data;
        item.pState = isOpen ? WidgetState.INTERACTIVE : WidgetState.DISABLED;
        if (item is not MyFriendsTemplateWidget card)
            return item;
        card.ShowLock(!isOpen);
        card.LoadIcon(icon);
        return item;
    }

    // Coroutine: selects an item at the end of the frame, when the layout of a new menu is known.
    private IEnumerator UpdateSelectedMapWidget() => Choose(_MapsMenu, mCurSelectedMapIndex);

    private IEnumerator UpdateSelectedVideoWidget() => Choose(_VideoPlayerMenu, mCurSelectedCutsceneIndex);

    private static IEnumerator Choose(UIMenu menu, int index)
    {
        yield return Wait.EndOfFrame;
        Select(menu, index);
    }

    private static void Select(UIMenu menu, int index)
    {
        if (menu.pChildWidgets.ElementAtOrDefault(index) is not { } item)
            return;
        menu.pSelectedWidget = item;
        menu.ScrollItemToCenter(item);
    }

    private void OnMapClicked(UIWidget item, PointerEvent? eventData)
    {
        mCurSelectedMapIndex = (int)item.pData!;
        UpdateCutsceneMenu(mCurSelectedMapIndex);
    }
}
