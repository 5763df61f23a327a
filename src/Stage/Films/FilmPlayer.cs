namespace Zidaz;

/// <summary>
/// Video player: plays a film with its sound, either to a texture (<see cref="Picture"/>) for canvases and walls, or as
/// the background or foreground of a camera. Events are raised between ticks. Restarts if it is played again after the
/// end.
/// </summary>
public sealed class FilmPlayer : Component
{
    private const float MaxSpeed = 10;

    /// <summary>Maximum difference between image and sound in seconds.</summary>
    private const float MaxDrift = .08f;

    private static readonly List<FilmPlayer> Players = [];

    private readonly FilmTexture mPicture = new() { Name = "Film" };
    private FilmDecoder? mDecoder;
    private WebRequest? mRequest;
    private Film? mOpen;
    private RealTimeFilm? mRealTimeFilm;
    private double mTime;
    private bool mIsPreparing;
    private bool mIsSeeking;
    private bool mHasBegun;
    private bool mWillStart;

    static FilmPlayer() => Stage.Resetting += Players.Clear;

    public event Action<FilmPlayer>? Prepared;
    public event Action<FilmPlayer>? Began;
    public event Action<FilmPlayer>? SeekDone;

    /// <summary>Raised at the end of each playback or loop, and after seeking to the last frame.</summary>
    public event Action<FilmPlayer>? Ended;

    public event Action<FilmPlayer, string>? Failed;

    public FilmSource Source { get; set; }

    public Film? Film
    {
        get;
        set
        {
            if (ReferenceEquals(field, value))
                return;
            field = value;
            if (value != null)
                Source = FilmSource.Film;
            Close();
        }
    }

    /// <summary>
    /// Address of the film: a web or file address, or a path. One that ends with ".play" is the name of a template with
    /// a timeline and a camera, which is rendered in real time.
    /// </summary>
    public string Address
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (value.Length > 0)
                Source = FilmSource.Address;
            Close();
        }
    } = "";

    public FilmMode Mode
    {
        get;
        set => FramePainter.Set(ref field, value);
    } = FilmMode.Texture;

    /// <summary>Camera for the modes that need one. If null, the main camera.</summary>
    public Camera? Camera
    {
        get;
        set => FramePainter.Set(ref field, value);
    }

    /// <summary>Image on a canvas that displays the film. Optional, as <see cref="Picture"/> can be used anywhere.</summary>
    public RawImage? Image { get; set; }

    /// <summary>A model whose first material shows the film.</summary>
    public Renderer? Wall { get; set; }

    /// <summary>Sound source for the film. If null, the player adds one.</summary>
    public SoundSource? Sound { get; set; }

    public bool PlayOnStart { get; set; }

    public bool IsLooping { get; set; }

    /// <summary>Playback speed from 0 to 10.</summary>
    public float Speed
    {
        get;
        set => field = Math.Clamp(value, 0, MaxSpeed);
    } = 1;

    /// <summary>Volume of the sound from 0 to 1.</summary>
    public float Volume
    {
        get => Sound == null ? field : Sound.Volume;
        set
        {
            field = Math.Clamp(value, 0, 1);
            if (Sound != null)
                Sound.Volume = field;
        }
    } = 1;

    /// <summary>Texture with the current frame. Black before the first one.</summary>
    public Texture Picture => mRealTimeFilm?.Picture ?? (Texture)mPicture;

    public bool IsPrepared => mOpen != null || mRealTimeFilm is not null;

    public bool IsPlaying { get; private set; }

    public int Count =>
        mRealTimeFilm is not null ? (int)(Length * RealTimeFilm.Rate)
        : mOpen == null ? 0
        : mOpen.Count;

    /// <summary>Frame rate: frames per second.</summary>
    public float Rate =>
        mRealTimeFilm is not null ? RealTimeFilm.Rate
        : mOpen == null ? 0
        : mOpen.Rate;

    /// <summary>Length in seconds.</summary>
    public float Length =>
        mRealTimeFilm is not null ? mRealTimeFilm.Timeline.Duration
        : mOpen == null ? 0
        : mOpen.Length;

    [NotInScene]
    public float Time
    {
        get => (float)mTime;
        set
        {
            if (!IsPrepared)
                return;
            mTime = Math.Clamp(value, 0, Length);
            mIsSeeking = true;
            if (mRealTimeFilm is not null)
                mRealTimeFilm.Timeline.Time = (float)mTime;
            TuneSound(isNew: true);
        }
    }

    /// <summary>Index of the current frame, starting at 0.</summary>
    [NotInScene]
    public int Frame
    {
        get => IsPrepared ? Math.Min((int)(mTime * Rate + 1e-3), Count - 1) : 0;
        set
        {
            // Seeking to the last frame ends playback.
            if (IsPrepared)
                Time = value >= Count - 1 ? Length : value / Rate;
        }
    }

    /// <summary>Loads the film and its first frame. <see cref="Prepared"/> is raised when it is ready.</summary>
    public void Prepare()
    {
        if (mIsPreparing || IsPrepared || !IsActive)
            return;
        mIsPreparing = true;
        if (!Players.Contains(this))
            Players.Add(this);
        if (Source == FilmSource.Address && Address.Length > 0 && !IsRealTime)
            mRequest = new WebRequest(Address.Contains("://") ? Address : $"file://{Address}").Send();
    }

    /// <summary>Starts playback. Loads the film first if necessary.</summary>
    public void Play()
    {
        if (!IsActive || IsPlaying)
            return;
        if (!IsPrepared)
        {
            mWillStart = true;
            Prepare();
            return;
        }
        if (mTime >= Length)
            mTime = 0;
        IsPlaying = true;
        mRealTimeFilm?.Timeline.Play();
        TuneSound(isNew: true);
    }

    public void Pause()
    {
        IsPlaying = false;
        mWillStart = false;
        mRealTimeFilm?.Timeline.Pause();
        if (Sound != null)
            Sound.Pause();
    }

    /// <summary>Stops playback and unloads the film.</summary>
    public void Stop() => Close();

    internal static bool IsAnyPlaying => Players.Exists(static player => player is { IsActive: true, IsPlaying: true });

    internal static void AdvanceAll()
    {
        for (var i = Players.Count - 1; i >= 0; i--)
        {
            var player = Players[i];
            if (player.IsActive)
                player.Advance(Clock.RealDelta);
            else
                Players.RemoveAt(i);
        }
    }

    /// <summary>Returns the player that displays a film as the background or foreground of a camera, or null.</summary>
    internal static FilmPlayer? Find(Camera camera, FilmMode mode)
    {
        foreach (var player in Players)
            if (
                player.Mode == mode
                && player is { IsActive: true, IsPrepared: true }
                && ReferenceEquals(player.Camera != null ? player.Camera : Zidaz.Camera.Main, camera)
            )
                return player;
        return null;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        ShowImage(false);
        if (PlayOnStart && (Source == FilmSource.Film ? Film != null : Address.Length > 0))
            Play();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Close();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        DestroyNow(mPicture);
    }

    private bool IsRealTime =>
        Source == FilmSource.Address && Address.EndsWith(RealTimeFilm.Extension, StringComparison.OrdinalIgnoreCase);

    private void Advance(float seconds)
    {
        if (mIsPreparing)
            Open();
        if (!IsPrepared)
            return;
        var hasEnded = false;
        if (mRealTimeFilm is not null)
        {
            mRealTimeFilm.Timeline.Speed = Speed;
            mRealTimeFilm.Timeline.Volume = Volume;
            mTime = mRealTimeFilm.Timeline.Time;
            hasEnded = mTime >= Length && (IsPlaying || mIsSeeking);
        }
        else if (IsPlaying)
        {
            mTime += seconds * Speed;
            // Image follows sound, because interruptions of the sound are more noticeable.
            if (
                Speed == 1
                && Sound is { IsPlaying: true }
                && mOpen!.Sound != null
                && Math.Abs(Sound.Time - mTime) > MaxDrift
            )
                mTime = Sound.Time;
            hasEnded = mTime >= Length;
            TuneSound(isNew: false);
        }
        else if (mIsSeeking)
        {
            hasEnded = mTime >= Length;
        }
        if (mRealTimeFilm is null && !ShowFrame())
            return;
        if (mIsSeeking)
        {
            mIsSeeking = false;
            ExceptionGuard.Raise(this, SeekDone, this);
        }
        if (IsPlaying && !mHasBegun)
        {
            mHasBegun = true;
            ExceptionGuard.Raise(this, Began, this);
        }
        if (hasEnded)
            End();
    }

    private void End()
    {
        if (IsLooping && IsPlaying)
        {
            mTime = Math.Max(mTime - Length, 0) % Length;
            TuneSound(isNew: true);
            mRealTimeFilm?.Timeline.Play();
        }
        else
        {
            IsPlaying = false;
            mTime = Length;
            if (Sound != null)
                Sound.Stop();
        }
        ExceptionGuard.Raise(this, Ended, this);
    }

    /// <summary>Displays the current frame. Returns false if it hasn't been decoded yet.</summary>
    private bool ShowFrame()
    {
        var step = Math.Max((int)MathF.Round(Speed * mOpen!.Rate / Clock.Rate), 1);
        if (mDecoder!.Find(Frame, step) is not { } bitmap)
            return false;
        mPicture.Show(bitmap, Frame);
        return true;
    }

    private void Open()
    {
        if (mRequest is { IsDone: false })
            return;
        var film =
            Source == FilmSource.Film ? Film
            : mRequest is { Error: null } ? Film.Decode(Address, mRequest.Bytes)
            : null;
        mIsPreparing = false;
        mRequest = null;
        if (IsRealTime)
            mRealTimeFilm = RealTimeFilm.Open(Address);
        if (film == null && mRealTimeFilm is null)
        {
            mWillStart = false;
            var reason = Source == FilmSource.Film ? "There is no film." : $"{Address} can't be played.";
            foreach (var handler in Delegate.EnumerateInvocationList(Failed))
                ExceptionGuard.Run(this, player => handler(player, reason));
            return;
        }
        mTime = 0;
        mHasBegun = false;
        if (film != null)
        {
            mOpen = film;
            mDecoder = new FilmDecoder(film);
            OpenSound(film);
        }
        ShowImage(true);
        if (Wall != null && Wall.Material is { } material)
            material.MainTexture = Picture;
        ExceptionGuard.Raise(this, Prepared, this);
        if (mWillStart)
            Play();
        mWillStart = false;
    }

    private void OpenSound(Film film)
    {
        if (film.Sound == null)
            return;
        if (Sound == null)
        {
            var volume = Volume;
            Sound = Owner.Add<SoundSource>();
            Sound.Volume = volume;
        }
        Sound.Clip = film.Sound;
    }

    private void TuneSound(bool isNew)
    {
        if (Sound == null || mOpen?.Sound == null)
            return;
        Sound.Pitch = Math.Max(Speed, SoundSource.LowestPitch);
        if (!isNew)
            return;
        if (IsPlaying && !Sound.IsPlaying)
            Sound.Play();
        Sound.Time = (float)mTime;
    }

    /// <summary>Hides the image while there is no film, as it would be white.</summary>
    private void ShowImage(bool hasFilm)
    {
        if (Image == null)
            return;
        Image.Enabled = hasFilm;
        if (hasFilm)
            Image.Texture = Picture;
    }

    private void Close()
    {
        ShowImage(false);
        IsPlaying = false;
        mIsPreparing = false;
        mIsSeeking = false;
        mWillStart = false;
        mHasBegun = false;
        mTime = 0;
        mRequest = null;
        mOpen = null;
        if (Sound != null)
            Sound.Stop();
        mRealTimeFilm?.Dispose();
        mRealTimeFilm = null;
        if (mDecoder is null)
            return;
        mPicture.Show(null, -1);
        mDecoder.Dispose();
        mDecoder = null;
    }
}
