namespace DEZidaz;

/// <summary>HTTP transfer: a post or a download.</summary>
public interface IWWWAsync
{
    WebRequest? pWebRequest { get; }

    /// <summary>Address of the transfer; null until it has been sent.</summary>
    string? pURL { get; }

    ResourceType pResourceType { get; }

    bool pIsDone { get; }

    float pProgress { get; }

    string? pError { get; }

    string? pData { get; }

    byte[]? pBytes { get; }

    Texture? pTexture { get; }

    SoundClip? pAudioClip { get; }

    /// <summary>Always null, since films are loaded as bytes.</summary>
    object? pMovie { get; }

    Archive? pAssetBundle { get; }

    /// <summary>True if the transfer survives scene changes. Other downloads of images are canceled along with their scene.</summary>
    bool pIsKept { get; set; }

    void Download(
        string inURL,
        ResourceType inType,
        WWWEventHandler? inCallback,
        bool inSendProgressEvents,
        bool inDisableCache,
        bool inDownloadOnly,
        bool inIgnoreAssetVersion,
        bool inProcessError
    );

    /// <summary>Downloads an archive, which is cached by the hash of its content.</summary>
    void DownloadBundle(
        string inURL,
        Hash128? inHash,
        WWWEventHandler? inCallback,
        bool inSendProgressEvents,
        bool inDisableCache,
        bool inDownloadOnly,
        bool inProcessError
    );

    void PostForm(ServiceRequest inRequest, WWWEventHandler? inCallback, bool inSendProgressEvents);

    /// <summary>Advances the transfer by one tick. Returns true once it has ended.</summary>
    bool Update();

    void Kill();

    /// <summary>Called when the scene ends. Returns true if this cancels the transfer.</summary>
    bool OnSceneLeft();
}
