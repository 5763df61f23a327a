namespace DEZidaz.Cutscene;

/// <summary>Playback of films, during which all other sound is stopped.</summary>
public partial class CutsceneManager
{
    private static string AddressOf(string url)
    {
        const string File = "file://";
        if (!url.StartsWith("RS_MOVIES", StringComparison.Ordinal))
            return url;
        var location = ResourceManager.ParseURL(url);
        if (location.StartsWith(File, StringComparison.Ordinal))
            return location[File.Length..];
        return location.Contains("://", StringComparison.Ordinal) ? location : "http://" + location;
    }

    private void PlayVideo(Action chooseSource)
    {
        mVideoPlayer.Stop();
        mVideoPlayer.PlayOnStart = false;
        mVideoPlayer.Mode = _RenderMode;
        mVideoPlayer.Camera = pTargetCamera;
        mVideoPlayer.IsLooping = false;
        chooseSource();
        if (_RenderMode == FilmMode.Texture && _PlaybackTexture != null)
        {
            _PlaybackTexture.Owner.Active = true;
            _PlaybackTexture.Texture = mVideoPlayer.Picture;
        }
        UICursorManager.SetCursor("Loading", true);
        mVideoPlayer.Prepare();
    }

    private void OnVideoPrepared(FilmPlayer player)
    {
        if (!pIsCutSceneActive)
            return;
        SoundChannel.StopAll();
        if (_PlaybackTexture != null)
            _PlaybackTexture.Texture = player.Picture;
        player.Play();
        Device.SleepTimeout = Device.NeverSleep;
        UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
    }

    /// <summary>Called when a film can't be played: ends it at once, so that the child isn't kept waiting.</summary>
    private void OnVideoFailed(FilmPlayer player, string reason)
    {
        ZVDebug.LogError(reason);
        OnVideoEnded(player);
    }

    private void OnVideoEnded(FilmPlayer player)
    {
        if (!pIsCutSceneActive)
            return;
        if (_PlaybackTexture != null)
            _PlaybackTexture.Owner.Active = false;
        pIsCutSceneActive = false;
        player.Stop();
        Device.SleepTimeout = Device.SleepAsSystem;
        UICursorManager.SetCursor(UICursorManager.DefaultCursor, true);
        Complete();
    }
}
