/*
 * Plays one film at a time from a list of films or a list of addresses; the player's source
 * decides which of the two counts. Init sets the list, the source and the first entry without
 * starting it. Play resumes the current entry or sets another, stops the player and prepares it;
 * PlayPrepared starts it when the player reports that it is ready. The player's other events are
 * passed on to the callbacks. Init also keeps the device awake, until OnDestroy puts
 * mCachedSleepTime back.
 */
namespace DEZidaz.Video;

/// <summary>
/// Playlist for the film player on the same object, with an index that wraps round at both ends. Screens use the player only through this
/// class.
/// </summary>
[Needs(typeof(FilmPlayer))]
public class VideoController : Component
{
    private const float MostSpeed = 10;

    public List<Film> _VideoClips = [];
    public List<string> _VideoClipsUrl = [];
    public bool _InitializeOnAwake;

    private int mVideoClipIndex;
    /// <summary>
    /// Value that OnDestroy gives to Device.SleepTimeout, after Init has set that to NeverSleep.
    /// </summary>
    private int mCachedSleepTime = Device.SleepAsSystem;

    public Action? OnInitialized { get; set; }
    public Action<FilmPlayer, string>? OnErrorReceived { get; set; }
    public Action<FilmPlayer>? OnEndPointReached { get; set; }
    public Action<FilmPlayer>? OnSeekCompleted { get; set; }
    public Action<FilmPlayer>? OnStarted { get; set; }

    public FilmPlayer pVideoPlayer => Get<FilmPlayer>()!;
    public bool pIsPrepared => pVideoPlayer.IsPrepared;
    public bool pIsPlaying => pVideoPlayer.IsPlaying;
    public bool pIsLooping => pVideoPlayer.IsLooping;

    /// <summary>Length of the film in whole seconds.</summary>
    public float pDuration => MathF.Truncate(pVideoPlayer.Length);

    public float pTimeElapsed => pVideoPlayer.Time;
    public float pTimeRemains => pDuration - pTimeElapsed;
    /// <summary>
    /// A length below one second counts as 0 and gives 0 instead of a division by zero. The clamp
    /// is needed because pDuration drops the fraction: 16.5 seconds into a film of 16.7 would
    /// otherwise give 16.5 / 16 = 1.03.
    /// </summary>
    public float pNormalizedTime => pDuration > 0 ? Math.Clamp(pTimeElapsed / pDuration, 0, 1) : 0;

    /// <summary>Number of films or of addresses, depending on the player's source.</summary>
    public int pCount => IsUrl ? _VideoClipsUrl.Count : _VideoClips.Count;

    /// <summary>
    /// With 3 entries, 3 becomes 0 and -1 becomes 2; there is no modulo, so 5 becomes 0 too. In an
    /// empty list -1 stays -1, for which GetClipAtIndex and GetUrlAtIndex return null.
    /// </summary>
    public int pVideoClipIndex
    {
        get => mVideoClipIndex;
        set =>
            mVideoClipIndex =
                value >= pCount ? 0
                : value < 0 ? pCount - 1
                : value;
    }

    private bool IsUrl => pVideoPlayer.Source == FilmSource.Address;

    protected override void OnCreate()
    {
        base.OnCreate();
        mCachedSleepTime = Device.SleepAsSystem;
        if (_InitializeOnAwake)
            Init(pVideoPlayer.Source, pVideoPlayer.Mode);
        pVideoPlayer.Failed += TellError;
        pVideoPlayer.Ended += TellEnd;
        pVideoPlayer.Prepared += PlayPrepared;
        pVideoPlayer.SeekDone += TellSeek;
        pVideoPlayer.Began += TellStart;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Device.SleepTimeout = mCachedSleepTime;
        pVideoPlayer.Failed -= TellError;
        pVideoPlayer.Ended -= TellEnd;
        pVideoPlayer.Prepared -= PlayPrepared;
        pVideoPlayer.SeekDone -= TellSeek;
        pVideoPlayer.Began -= TellStart;
    }

    public void Init(FilmSource source, FilmMode renderMode)
    {
        Device.SleepTimeout = Device.NeverSleep;
        pVideoPlayer.Source = source;
        pVideoPlayer.Mode = renderMode;
        // Comes last, so that listeners find the new source and mode already set.
        OnInitialized?.Invoke();
    }

    public void Init(FilmMode renderMode, List<Film>? clips)
    {
        if (clips != null)
            _VideoClips = clips;
        // Matches a list with at least one film. An empty list replaces the stored one but leaves
        // the player's film as it was.
        if (clips is [var first, ..])
            pVideoPlayer.Film = first;
        Init(FilmSource.Film, renderMode);
    }

    /// <summary>Sets the addresses of the films; null keeps the previous ones.</summary>
    public void Init(FilmMode renderMode, List<string>? urls)
    {
        if (urls != null)
            _VideoClipsUrl = urls;
        if (urls is [var first, ..])
            pVideoPlayer.Address = first;
        Init(FilmSource.Address, renderMode);
    }

    public void Play() => Play(mVideoClipIndex);

    public void Play(string clipName) => Play(GetClipIndex(clipName));

    /// <summary>Plays a film: resumes it if it is paused, restarts it if it is playing, and loads any other first.</summary>
    public void Play(int index)
    {
        // Compares the index before it is wrapped, and fails while the film is playing; that is
        // why playing the current film again restarts it.
        if (CanResume(index))
        {
            pVideoPlayer.Play();
            return;
        }
        // The setter may wrap the index, so the lines below read mVideoClipIndex and not the
        // parameter.
        pVideoClipIndex = index;
        if (IsUrl && GetUrlAtIndex(mVideoClipIndex) is { } url)
            pVideoPlayer.Address = url;
        else if (!IsUrl && GetClipAtIndex(mVideoClipIndex) is { } clip)
            pVideoPlayer.Film = clip;
        Stop();
        // Returns before the film starts; playback begins in PlayPrepared.
        pVideoPlayer.Prepare();
    }

    /// <summary>
    /// Goes from the last film to the first. With a single film, index 1 cannot be resumed and
    /// wraps to 0, so that film is loaded again from the start.
    /// </summary>
    public void PlayNextClip() => Play(mVideoClipIndex + 1);

    public void PlayPreviousClip() => Play(mVideoClipIndex - 1);

    public void Pause()
    {
        if (pIsPlaying)
            pVideoPlayer.Pause();
    }

    public void Stop()
    {
        pVideoPlayer.Speed = 1;
        pVideoPlayer.Stop();
    }

    public void Restart()
    {
        if (!pIsPrepared)
            return;
        Stop();
        pVideoPlayer.Play();
    }

    public void Loop(bool isLooping)
    {
        if (pIsPrepared)
            pVideoPlayer.IsLooping = isLooping;
    }

    /// <summary>
    /// Takes a share of the length in whole seconds: 0.5 of a 16-second film goes to second 8.
    /// Values outside 0 to 1 go to the nearest end.
    /// </summary>
    public void Seek(float normalizedTime)
    {
        if (pIsPrepared)
            pVideoPlayer.Time = Math.Clamp(normalizedTime, 0, 1) * pDuration;
    }

    /// <summary>
    /// A negative number goes forward: Rewind(-5) at second 10 goes to second 15, though not beyond
    /// pDuration.
    /// </summary>
    public void Rewind(float seconds)
    {
        if (pIsPrepared)
            pVideoPlayer.Time = Math.Clamp(pTimeElapsed - seconds, 0, pDuration);
    }

    /// <summary>
    /// Keeps the speed from 0 to MostSpeed. DecreasePlaybackSpeed comes here with a negative step:
    /// 1 less 3 gives 0, not -2.
    /// </summary>
    public void IncreasePlaybackSpeed(float step) =>
        pVideoPlayer.Speed = Math.Clamp(pVideoPlayer.Speed + step, 0, MostSpeed);

    public void DecreasePlaybackSpeed(float step) => IncreasePlaybackSpeed(-step);

    public void SetVolume(float volume)
    {
        if (pIsPrepared)
            pVideoPlayer.Volume = Math.Clamp(volume, 0, 1);
    }

    public void IncreaseVolume(float step) => pVideoPlayer.Volume = Math.Clamp(pVideoPlayer.Volume + step, 0, 1);

    public void DecreaseVolume(float step) => IncreaseVolume(-step);

    /// <summary>
    /// An address has to match in full. An unknown name gives -1, which Play wraps to the last
    /// entry.
    /// </summary>
    public int GetClipIndex(string clipName) =>
        IsUrl ? _VideoClipsUrl.IndexOf(clipName) : _VideoClips.FindIndex(clip => clip.Name == clipName);

    /// <summary>
    /// The cast turns a negative index into a huge number, so one comparison refuses both -1 and an
    /// index past the end.
    /// </summary>
    public Film? GetClipAtIndex(int index) => (uint)index < (uint)_VideoClips.Count ? _VideoClips[index] : null;

    public string? GetUrlAtIndex(int index) => (uint)index < (uint)_VideoClipsUrl.Count ? _VideoClipsUrl[index] : null;

    /// <summary>
    /// Also true for an entry that Init has set but nobody has played yet; Play then starts the
    /// player without calling Prepare here.
    /// </summary>
    public bool CanResume(int index) =>
        index == mVideoClipIndex
        && !pIsPlaying
        && (IsUrl ? pVideoPlayer.Address.Length > 0 : pVideoPlayer.Film != null);

    private void PlayPrepared(FilmPlayer player) => player.Play();

    private void TellError(FilmPlayer player, string message) => OnErrorReceived?.Invoke(player, message);

    private void TellEnd(FilmPlayer player) => OnEndPointReached?.Invoke(player);

    private void TellSeek(FilmPlayer player) => OnSeekCompleted?.Invoke(player);

    private void TellStart(FilmPlayer player) => OnStarted?.Invoke(player);
}
