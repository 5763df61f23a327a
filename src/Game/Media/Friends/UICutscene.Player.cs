namespace MyFriends;

using DEZidaz;
using DEZidaz.Video;

/// <summary>Player for the films of the journey, which is kept until the child returns to the lands.</summary>
public partial class UICutscene
{
    public string _VideoPlayerPath = "RS_DATA/pfvideoplayer/pfvideoplayer";
    public FilmMode _VideoRenderMode = FilmMode.Texture;

    private SceneObject? mVideoPlayer;
    private VideoController mVideoController;
    private UIVideoController? mUIVideocontroller;

    private static bool IsPlayable(UIWidget item) => item.pState == WidgetState.INTERACTIVE;

    private void OnCutsceneClicked(UIWidget item, PointerEvent? eventData)
    {
        // The card would say its name after the tap, and thus during the film.
        item._HoverEffects._Clip._AudioClip = null;
        _MapsMenu.pVisible = _CutscenesMenu.pVisible = false;
        if (PlayFrom(_CutscenesMenu, item))
            ShowCutsceneMenu(false, mCurSelectedMapIndex);
    }

    private void OnVideoPlayerMenuClicked(UIWidget item, PointerEvent? eventData)
    {
        _VideoPlayerMenu.ScrollItemToCenter(item);
        if (_VideoPlayerMenu.pChildWidgets.IndexOf(item) == mCurSelectedCutsceneIndex)
            mVideoController.Seek(0);
        else
            PlayFrom(_VideoPlayerMenu, item);
    }

    /// <summary>Plays a film. The playlist has only films that the child has already seen on its journey, in the menu's order.</summary>
    private bool PlayFrom(UIMenu menu, UIWidget item)
    {
        var playlist = menu
            .pChildWidgets.Where(IsPlayable)
            .Select(one => _CutsceneConfig.GetParsedCutsceneURL((string)one.pData!))
            .ToList();
        if (playlist.Count == 0)
            return false;
        mCurSelectedCutsceneIndex = menu.pChildWidgets.IndexOf(item);
        if (mVideoPlayer != null)
            OnObjectLoaded(mVideoPlayer, playlist);
        else
            ObjectTemplateLoader.Load(_VideoPlayerPath, OnObjectLoaded, true, playlist);
        return true;
    }

    private void OnObjectLoaded(SceneObject? player, object? userData)
    {
        if (player == null || userData is not List<string> playlist)
            return;
        if (this == null || !pVisible)
        {
            Destroy(player);
            return;
        }
        if (mVideoPlayer == null)
        {
            mVideoPlayer = player;
            mUIVideocontroller = UIVideoController.Of(player, OnVideoEnded);
            mVideoController = mUIVideocontroller._VideoController;
            mUIVideocontroller.OnNextButtonClicked = () => Step(1);
            mUIVideocontroller.OnPreviousButtonClicked = () => Step(-1);
        }
        // Locked films are missing from the playlist, so they aren't counted.
        var index = Math.Clamp(
            _CutscenesMenu.pChildWidgets.Take(mCurSelectedCutsceneIndex).Count(IsPlayable),
            0,
            playlist.Count - 1
        );
        var panel = mUIVideocontroller!;
        mVideoController.Stop();
        mVideoController.pVideoClipIndex = 0;
        mVideoController.Init(_VideoRenderMode, playlist);
        panel.pVisible = true;
        if (panel._PlayPauseToggleButton != null)
            panel._PlayPauseToggleButton.pChecked = true;
        mVideoController.pVideoPlayer.Address = playlist[index];
        mVideoController.Play(index);
        panel.UpdateVideoNavigationButtons();
        SoundChannel.StopPool(Speech.Pool);
        SoundChannel.MutePool(SoundChannel.MusicPool, true);
    }

    /// <summary>Called when the player's own buttons change the film: updates the selection in the menu.</summary>
    private void Step(int by)
    {
        var films = _VideoPlayerMenu.pChildWidgets;
        var next = mCurSelectedCutsceneIndex + by;
        while (next >= 0 && next < films.Count && !IsPlayable(films[next]))
            next += by;
        if (next < 0 || next >= films.Count)
            return;
        mCurSelectedCutsceneIndex = next;
        Select(_VideoPlayerMenu, next);
    }

    /// <summary>Called when a film has ended or been closed.</summary>
    private void OnVideoEnded(FilmPlayer player)
    {
        StopVideoPlayer();
        ShowCutsceneMenu(true, mCurSelectedMapIndex);
    }

    private void StopVideoPlayer()
    {
        mVideoController.Stop();
        ResourceManager.UnloadUnusedAssets(true);
        // Music that the family has switched off stays off.
        SoundChannel.MutePool(SoundChannel.MusicPool, SoundChannel.pTurnOffMusicGroup);
    }

    private void DestroyVideoPlayer()
    {
        if (mVideoPlayer == null)
            return;
        StopVideoPlayer();
        Destroy(mVideoPlayer);
        mVideoPlayer = null;
        mUIVideocontroller = null;
    }
}
